#pragma once
#include "core/storage/pref_utils.h"
#include "server/live/socket_io_client.h"
#include "server/urls.h"
#include "testing/testing.h"

// Another device of the account that is signed in, on the live channel.
class OtherDevice : public SocketIoClient {
public:
    OtherDevice() : SocketIoClient([] { return Destination{Urls::baseurl(), {}}; })
    {
        const QString user = PrefUtils::getUserId();
        open();
        QTRY_VERIFY(isConnected());
        const QJsonObject login{{"id", user}, {"product", "2"}, {"token", PrefUtils::getToken()}};
        QCOMPARE(await(ask("check_login", login))["status"], true);
        await(ask("joinself", QJsonObject{{"id", user}, {"deviceId", "1"}}));
    }
};
