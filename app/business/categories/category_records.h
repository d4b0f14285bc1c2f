#pragma once
#include "server/record.h"
#include <QtQml/qqmlregistration.h>

// A line of business, such as "Food and drinks".
struct SuperCategoryDatum : Record<SuperCategoryDatum> {
    Q_GADGET
    QML_VALUE_TYPE(superCategoryDatum)
    Q_PROPERTY(int id MEMBER id CONSTANT)
    Q_PROPERTY(QString name MEMBER name CONSTANT)
    Q_PROPERTY(QString icon MEMBER icon CONSTANT)
public:
    int id = 0;
    QString name;
    QString icon; // a path on the server
    QString status;
    QDateTime createdAt;
    QDateTime updatedAt;

    void fields(Fields &json)
    {
        json.required("id", id);
        json("name", name);
        json("icon", icon);
        json("status", status);
        json("createdAt", createdAt);
        json("updatedAt", updatedAt);
    }
    bool operator==(const SuperCategoryDatum &) const = default;
};

// What a business says that it is, such as "Bakery".
struct SubChild_CategoryModalDatum : Record<SubChild_CategoryModalDatum> {
    Q_GADGET
    QML_VALUE_TYPE(subChildCategoryDatum)
    Q_PROPERTY(int id MEMBER id CONSTANT)
    Q_PROPERTY(QString name MEMBER name CONSTANT)
    Q_PROPERTY(QString icon MEMBER icon CONSTANT)
public:
    int id = 0;
    int superCategoryId = 0; // 0: none
    QString name;
    QString slug;
    QString description;
    QString icon;
    QString status;
    QDateTime createdAt;
    QDateTime updatedAt;
    std::optional<int> subCategoryId;
    std::optional<int> businessCount;

    void fields(Fields &json)
    {
        json.required("id", id);
        json("super_category_id", superCategoryId);
        json("name", name);
        json("slug", slug);
        json("description", description);
        json("icon", icon);
        json("status", status);
        json("createdAt", createdAt);
        json("updatedAt", updatedAt);
        json("sub_category_id", subCategoryId);
        json("business_count", businessCount);
    }
    bool operator==(const SubChild_CategoryModalDatum &) const = default;
};
