#pragma once
#include "server/record.h"

// A picture that the server suggests for the sign-in page.
struct LoginimgDatum : Record<LoginimgDatum> {
    std::optional<int> id;
    QString image;
    QString title;
    QString subTitle;
    QString status;
    QDateTime createdAt;
    QDateTime updatedAt;

    void fields(Fields &json)
    {
        json("id", id);
        json("image", image);
        json("title", title);
        json("sub_title", subTitle);
        json("status", status);
        json("createdAt", createdAt);
        json("updatedAt", updatedAt);
    }
};

struct LoginImageModel : Record<LoginImageModel> {
    std::optional<bool> success;
    QString message;
    QList<LoginimgDatum> data;

    void fields(Fields &json)
    {
        json("success", success);
        json("message", message);
        json("data", data);
    }
};
