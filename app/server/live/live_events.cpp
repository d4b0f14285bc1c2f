#include "server/live/live_events.h"
#include "server/live/socket_io_client.h"
#include <QMap>
#include <QPointer>

static QMap<QString, LiveEvents::Handler> &handlers()
{
    static QMap<QString, LiveEvents::Handler> handlers;
    return handlers;
}

static QPointer<SocketIoClient> served;

static void attach(const QString &event, const LiveEvents::Handler &handler)
{
    served->on(event, [handler](const QJsonValue &payload) { handler(payload.toObject()); });
}

void LiveEvents::on(const QString &event, Handler handler)
{
    handlers().insert(event, handler);
    if (served) attach(event, handler);
}

void LiveEvents::serve(SocketIoClient *channel)
{
    served = channel;
    for (auto entry = handlers().cbegin(); entry != handlers().cend(); ++entry)
        attach(entry.key(), entry.value());
}
