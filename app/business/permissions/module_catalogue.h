#pragma once
#include "server/record.h"

// A module of the program, or one of its sub-modules.
struct ModulewithsubListDatum : Record<ModulewithsubListDatum> {
    int id = 0;
    QString name;
    QString icon; // a path on the server
    int sortOrder = 0;
    QString subCategoryIds; // the business categories that it is offered to, "11,12"; empty: to all
    QList<ModulewithsubListDatum> subModules;

    void fields(Fields &json)
    {
        json.required("id", id);
        json("name", name);
        json("icon", icon);
        json("sort_order", sortOrder);
        json("sub_category_ids", subCategoryIds);
        json("sub_modules", subModules);
    }

    QList<int> subCategoryIdList() const;
};
