#include "business/permissions/module_catalogue.h"

QList<int> ModulewithsubListDatum::subCategoryIdList() const
{
    QList<int> ids;
    for (const QString &id : subCategoryIds.split(u','))
        if (const int number = id.trimmed().toInt()) ids.append(number);
    return ids;
}
