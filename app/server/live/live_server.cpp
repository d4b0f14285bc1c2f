#include "server/live/live_server.h"
#include "server/urls.h"

SocketIoClient::Destination liveServer(const QString &token)
{
    return {
        QUrl(Urls::baseurl()), QSslConfiguration::defaultConfiguration(), {{QStringLiteral("token"), token}}};
}
