#pragma once
#include "server/record.h"

struct ThemeData : Record<ThemeData> {
    std::optional<int> id;
    QString title;
    QJsonValue appIcon;
    QString appColor; // the accent colour
    QString bannerImage;
    std::optional<bool> bannerStatus;
    QJsonValue bannerGradientColor;
    QString recommendedImage;
    std::optional<bool> recommendedStatus;
    QString recommendedIcons;
    std::optional<bool> recommendedIconsStatus;
    QString bussinessListImage;
    bool bussinessListStatus = false; // whatever the server says
    QJsonValue sponsoredImage;
    std::optional<bool> sponsoredStatus;
    QString qeltPayImage;
    std::optional<bool> qeltPayStatus;
    std::optional<bool> status;
    QDateTime createdAt;
    QDateTime updatedAt;

    void fields(Fields &json)
    {
        json("id", id);
        json("title", title);
        json("app_icon", appIcon);
        json("app_color", appColor);
        json("banner_image", bannerImage);
        json("banner_status", bannerStatus);
        json("banner_gradient_color", bannerGradientColor);
        json("recommended_image", recommendedImage);
        json("recommended_status", recommendedStatus);
        json("recommended_icons", recommendedIcons);
        json("recommended_icons_status", recommendedIconsStatus);
        json("bussiness_list_image", bussinessListImage);
        if (!json.isReading()) json("bussiness_list_status", bussinessListStatus);
        json("sponsored_image", sponsoredImage);
        json("sponsored_status", sponsoredStatus);
        json("qelt_pay_image", qeltPayImage);
        json("qelt_pay_status", qeltPayStatus);
        json("status", status);
        json("createdAt", createdAt);
        json("updatedAt", updatedAt);
    }
};

// The branding that the server pushes with "theme_change".
struct ThemeModel : Record<ThemeModel> {
    std::optional<bool> success;
    QString message;
    std::optional<ThemeData> data;

    void fields(Fields &json)
    {
        json("success", success);
        json("message", message);
        json("data", data);
    }

    static ThemeModel beforeAnyPush()
    {
        return {.data = ThemeData{.recommendedStatus = true, .sponsoredStatus = true}};
    }
};
