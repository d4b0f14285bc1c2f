#pragma once
#include "core/storage/pref_utils.h"
#include "server/live/chat_user_list_provider.h"
#include "server/urls.h"
#include "testing/testing.h"

using namespace Qt::StringLiterals;

// The live channel of a second device of the account.
class Colleague {
public:
    QList<QJsonObject> heard;

    [[nodiscard]] bool join()
    {
        m_live.on(u"pos_update"_s, [this](const QJsonValue &update) { heard += update.toObject(); });
        m_live.open();
        if (!QTest::qWaitFor([this] { return m_live.isConnected(); }, 20'000)) return false;
        const QString user = PrefUtils::getUserId();
        await(m_live.ask(u"check_login"_s,
                         QJsonObject{{"id", user}, {"product", "2"}, {"token", PrefUtils::getToken()}}));
        return !await(m_live.ask(u"joinself"_s, QJsonObject{{"id", user}})).isUndefined();
    }

    void tell(QJsonObject update)
    {
        update.insert(u"user_id"_s, PrefUtils::getUserId());
        m_live.send(u"pos_update"_s, update);
    }

private:
    SocketIoClient m_live{[] { return SocketIoClient::Destination{Urls::baseurl(), {}}; }};
};
