#pragma once
#include <QJsonObject>
#include <QString>
#include <functional>

class SocketIoClient;

// What the server tells of its own accord. A feature says in its setup.cpp what it does then:
//
//     LiveEvents::on("pos_update", [](const QJsonObject &payload) { ... });
//
// Each event has at most one handler: a new one takes the place of the earlier.
class LiveEvents {
public:
    using Handler = std::function<void(const QJsonObject &payload)>; // empty: the payload was no object
    static void on(const QString &event, Handler handler);

    // Has the events of this connection handled.
    static void serve(SocketIoClient *channel);
};
