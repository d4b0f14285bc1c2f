#include "restaurant/records/kitchen_status.h"
#include "server/record.h"
#include <QHash>

KitchenStatus kitchenStatusOf(const QString &codeOrWord)
{
    using enum Cooking::KitchenStatus;
    static const QHash<QString, KitchenStatus> known{{"2", Preparing},
                                                     {"preparing", Preparing},
                                                     {"3", Ready},
                                                     {"ready", Ready},
                                                     {"4", Served},
                                                     {"served", Served},
                                                     {"completed", Served},
                                                     {"5", Cancelled},
                                                     {"cancelled", Cancelled},
                                                     {"canceled", Cancelled}};
    return known.value(codeOrWord.trimmed().toLower(), Pending);
}

QString codeOf(KitchenStatus status)
{
    return QString::number(int(status));
}

void kitchenStatusField(Fields &json, KitchenStatus &status)
{
    QString code = codeOf(status);
    json("kitchen_status", code);
    status = kitchenStatusOf(code);
}
