#include "restaurant/announcements.h"
#include "business/pos_updates.h"
#include "server/live/chat_user_list_provider.h"

using namespace Qt::StringLiterals;

Announcement announcing(const QString &action, const QJsonObject &details)
{
    QJsonObject all = details;
    all.insert(u"device_id"_s, liveChannel->deviceId());
    return [action, all](int business, const ChangeOutcome &) { PosUpdates::send(action, business, all); };
}

QJsonObject mergeDetails(const QList<int> &tableIds)
{
    QStringList ids;
    for (const int id : tableIds)
        ids.append(QString::number(id));
    return {{u"merge_table_id"_s, ids.join(u',')}, {u"merge_table_ids"_s, QJsonArray::fromStringList(ids)}};
}
