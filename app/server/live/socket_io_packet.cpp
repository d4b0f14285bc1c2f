#include "server/live/socket_io_packet.h"
#include <QJsonArray>
#include <QJsonDocument>
#include <QJsonObject>

QString SocketIoPacket::toText() const
{
    QString text = QString::number(type);
    if (number) text += QString::number(*number);
    if (data.isUndefined()) return text;
    const QJsonDocument json =
        data.isArray() ? QJsonDocument(data.toArray()) : QJsonDocument(data.toObject());
    return text + QString::fromUtf8(json.toJson(QJsonDocument::Compact));
}

std::optional<SocketIoPacket> SocketIoPacket::fromText(const QString &text)
{
    const int type = text.isEmpty() ? -1 : text[0].digitValue();
    if (type < Connect || type > ConnectError) return std::nullopt;
    SocketIoPacket packet{Type(type)};

    qsizetype json = 1;
    while (json < text.size() && text[json].isDigit())
        ++json;
    if (json > 1) packet.number = text.mid(1, json - 1).toLongLong();
    if (json == text.size()) return packet;

    const QJsonDocument data = QJsonDocument::fromJson(text.mid(json).toUtf8());
    if (data.isNull()) return std::nullopt;
    packet.data = data.isArray() ? QJsonValue(data.array()) : QJsonValue(data.object());
    return packet;
}
