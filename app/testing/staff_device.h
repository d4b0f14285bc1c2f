#pragma once
#include "core/storage/pref_utils.h"
#include "server/session.h"
#include "testing/stand_in_server.h"
#include <QJsonArray>

// Signs in again with the same account, on the owner's device or on one that he linked.
[[nodiscard]] inline bool beginAgain(bool isStaff)
{
    return Session::begin({.token = PrefUtils::getToken(),
                           .userId = PrefUtils::getUserId(),
                           .mobile = PrefUtils::getMobile(),
                           .deviceId = PrefUtils::getdeviceId(),
                           .username = PrefUtils::getusername(),
                           .isLinkedDevice = isStaff});
}

// From now on the server says that this device has these sub-modules of these businesses.
inline void grant(StandInServer &server, const QMap<int, QList<int>> &rights)
{
    QJsonArray businesses;
    for (const auto &[business, ids] : rights.asKeyValueRange()) {
        QJsonObject subModules;
        for (const int id : ids)
            subModules[QString::number(id)] = QJsonObject{{"allow", true}};
        const QJsonObject module{{"module_id", 1}, {"status", "1"}, {"permission", subModules}};
        businesses += QJsonObject{{"business_id", business}, {"module", QJsonArray{module}}};
    }
    const QJsonObject body{{"success", true}, {"data", QJsonObject{{"permission", businesses}}}};
    server.control("fail", {{"path", "permission/*"}, {"times", 0}});
    server.control("fail", {{"path", "permission/*"}, {"status", 200}, {"body", body}, {"times", 1000}});
}
