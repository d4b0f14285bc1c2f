#pragma once
#include <QJsonValue>
#include <QString>
#include <optional>

// One packet of the Socket.IO protocol, version 5, in the default namespace.
struct SocketIoPacket {
    enum Type { Connect, Disconnect, Event, Answer, ConnectError };

    Type type;
    QJsonValue data = QJsonValue::Undefined;
    std::optional<qint64> number = {}; // of a question, or of the question that is answered

    QString toText() const;
    static std::optional<SocketIoPacket> fromText(const QString &text); // none: not for us, or unreadable
};
