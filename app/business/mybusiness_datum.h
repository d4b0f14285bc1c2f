#pragma once
#include "server/record.h"
#include <QtQml/qqmlregistration.h>

struct CategoryMapping : Record<CategoryMapping> {
    enum Type { SuperCategory = 1, SubCategory = 2 };

    int categoryId = 0;
    int type = 0;
    QString name;
    QString icon;
    QString isFoodTypeAllow; // "1": its products are veg or non-veg

    void fields(Fields &json)
    {
        json.required("category_id", categoryId);
        json("type", type);
        json("name", name);
        json("icon", icon);
        json("is_food_type_allow", isFoodTypeAllow);
    }
    bool operator==(const CategoryMapping &) const = default;
};

// A business of the signed-in user.
struct MybusinessDatum : Record<MybusinessDatum> {
    Q_GADGET
    QML_VALUE_TYPE(mybusinessDatum)
    Q_PROPERTY(int businessId MEMBER businessId CONSTANT)
    Q_PROPERTY(QString bussinessName MEMBER bussinessName CONSTANT)
    Q_PROPERTY(QString bussinessLogo MEMBER bussinessLogo CONSTANT)
    Q_PROPERTY(QString address1 MEMBER address1 CONSTANT)
    Q_PROPERTY(QString contactDetails MEMBER contactDetails CONSTANT)
    Q_PROPERTY(int status MEMBER status CONSTANT)
public:
    enum Status { Active = 1, UnderReview = 2, Suspended = 3 };
    Q_ENUM(Status)

    int businessId = 0; // by which requests and rights name a business; 0: no business
    int recordId = 0;   // by which only the saves of a bill and of the business itself name it
    QString bussinessName;
    QString bussinessLogo; // a path on the server
    QString address1;
    QString address2;
    QString address3;
    QString landmark;
    QString area;
    QString city;
    QString state;
    QString pincode;
    QString contactDetails; // JSON text of a list of contacts
    QString bussinessEmails;
    QString gst; // "2": not registered
    QString gstNo;
    QString gstPercentage;
    QString superCategory;
    QString subCategory;
    int status = UnderReview;
    QString unqiueId;
    QDateTime createdAt;
    QDateTime updatedAt;
    QList<CategoryMapping> categoryMappings;

    void fields(Fields &json)
    {
        json.required("business_id", businessId, "id");
        json("id", recordId, "business_id");
        json("bussiness_name", bussinessName);
        json("bussiness_logo", bussinessLogo);
        json("address_1", address1);
        json("address_2", address2);
        json("address_3", address3);
        json("landmark", landmark);
        json("area", area);
        json("city", city);
        json("state", state);
        json("pincode", pincode);
        json("contact_details", contactDetails);
        json("bussiness_emails", bussinessEmails);
        json("gst", gst);
        json("gst_no", gstNo);
        json("gst_percentage", gstPercentage);
        json("super_category", superCategory);
        json("sub_category", subCategory);
        json("status", status);
        json("unqiue_id", unqiueId);
        json("created_at", createdAt, "createdAt");
        json("updatedAt", updatedAt);
        json("category_mappings", categoryMappings);
    }
    bool operator==(const MybusinessDatum &) const = default;

    bool isGstRegistered() const { return gst != QLatin1StringView("2"); }
};
