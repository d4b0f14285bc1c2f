#include "server/live/socket_io_client.h"
#include "core/clock.h"
#include "core/smart_ssl_override.h"
#include "server/live/socket_io_packet.h"
#include <QCoroFuture>
#include <QJsonArray>
#include <QJsonDocument>
#include <QLoggingCategory>
#include <QWebSocket>

using namespace std::chrono_literals;
using namespace Qt::StringLiterals;

Q_LOGGING_CATEGORY(socketIo, "quorvan.live")

// The first character of each message, in the Engine.IO protocol below Socket.IO.
static constexpr char16_t Handshake = u'0', Goodbye = u'1', Ping = u'2', Pong = u'3', Message = u'4';

static constexpr auto TimeToConnect = 30s;

struct SocketIoClient::Event {
    SocketIoPacket packet;
    Delivery delivery;
};

static QUrl endpoint(QUrl server)
{
    server.setScheme(server.scheme() == "https"_L1 ? "wss" : "ws");
    server.setPath(server.path() + (server.path().endsWith(u'/') ? "socket.io/" : "/socket.io/"));
    server.setQuery("EIO=4&transport=websocket");
    return server;
}

SocketIoClient::SocketIoClient(FindDestination destination, QObject *parent)
    : QObject(parent),
      m_destination(std::move(destination))
{
    m_silence.setSingleShot(true);
    connect(&m_silence, &QTimer::timeout, this, [this] { lose("the server is silent"); });
    m_reconnect.setSingleShot(true);
    m_reconnect.setInterval(5s);
    connect(&m_reconnect, &QTimer::timeout, this, &SocketIoClient::connectToServer);
}

SocketIoClient::~SocketIoClient()
{
    blockSignals(true);
    close();
}

void SocketIoClient::open()
{
    if (!m_socket) connectToServer();
}

void SocketIoClient::close()
{
    m_reconnect.stop();
    for (QList<Event> *events : {&m_waiting, &m_writtenBeforePong, &m_writtenSincePong})
        events->clear();
    if (isConnected()) write({SocketIoPacket::Disconnect});
    leave();
}

void SocketIoClient::on(const QString &event, Handler handler)
{
    m_handlers.insert(event, std::move(handler));
}

void SocketIoClient::send(const QString &event, const QJsonValue &payload, Delivery delivery)
{
    const Event sent{{SocketIoPacket::Event, QJsonArray{event, payload}}, delivery};
    if (m_introduced)
        writeEvent(sent);
    else if (m_socket || m_reconnect.isActive())
        m_waiting.append(sent);
}

QCoro::Task<QJsonValue> SocketIoClient::ask(QString event, QJsonValue payload,
                                            std::chrono::milliseconds limit)
{
    if (!isConnected()) co_return QJsonValue::Undefined;
    const qint64 question = ++m_lastQuestion;
    const auto promise = std::make_shared<QPromise<QJsonValue>>();
    promise->start();
    m_questions.insert(question, promise);
    Clock::after(limit.count(), [self = QPointer(this), question] {
        if (self) self->settle(question, QJsonValue::Undefined);
    });
    write({SocketIoPacket::Event, QJsonArray{event, payload}, question});
    co_return co_await promise->future();
}

void SocketIoClient::connectToServer()
{
    m_reconnect.stop();
    const std::optional<Destination> destination = m_destination();
    if (!destination) return close();

    m_credentials = destination->credentials;
    m_socket.reset(new QWebSocket);
    connect(m_socket.get(), &QWebSocket::textMessageReceived, this, &SocketIoClient::read);
    connect(m_socket.get(), &QWebSocket::stateChanged, this, [this](QAbstractSocket::SocketState state) {
        if (state == QAbstractSocket::UnconnectedState) lose(m_socket->errorString());
    });
    const QUrl address = endpoint(destination->server);
    connect(m_socket.get(), &QWebSocket::sslErrors, this, [address](const QList<QSslError> &errors) {
        SmartSSLOverride::handleBadCertificate(errors, address);
    });
    m_silence.start(TimeToConnect);
    m_socket->open(address);
}

void SocketIoClient::read(const QString &message)
{
    m_silence.start();
    const QString content = message.mid(1);
    switch (message.isEmpty() ? u'\0' : message[0].unicode()) {
    case Handshake:
        return shakeHands(content);
    case Goodbye:
        return lose("the server said goodbye");
    case Ping:
        return answerPing(content);
    case Message:
        if (const auto packet = SocketIoPacket::fromText(content))
            handle(*packet);
        else
            qCWarning(socketIo) << "unreadable packet";
    }
}

void SocketIoClient::answerPing(const QString &content)
{
    m_writtenBeforePong = std::exchange(m_writtenSincePong, {});
    m_socket->sendTextMessage(QChar(Pong) + content);
}

void SocketIoClient::shakeHands(const QString &parameters)
{
    const QJsonObject given = QJsonDocument::fromJson(parameters.toUtf8()).object();
    const qint64 patience = qint64(given["pingInterval"].toInt(25000)) + given["pingTimeout"].toInt(20000);
    m_silence.start(int(std::min<qint64>(patience, INT_MAX)));
    write({SocketIoPacket::Connect, m_credentials});
}

void SocketIoClient::handle(const SocketIoPacket &packet)
{
    switch (packet.type) {
    case SocketIoPacket::Connect:
        welcome(packet.data["sid"].toString());
        return;
    case SocketIoPacket::Disconnect:
        return lose("the server ended the connection");
    case SocketIoPacket::ConnectError:
        return lose("the server refused the connection");
    case SocketIoPacket::Event:
        return handleEvent(packet);
    case SocketIoPacket::Answer:
        return settle(packet.number.value_or(0), packet.data[0]);
    }
}

QCoro::Task<void> SocketIoClient::welcome(QString id)
{
    const QPointer<SocketIoClient> self = this;
    m_id = id;
    Q_EMIT connected();
    if (!self) co_return;
    const bool isKnown = !m_introduce || co_await m_introduce();
    if (!self || m_id != id) co_return;
    if (!isKnown) co_return lose("the introduction was not answered");
    m_introduced = true;
    for (const Event &event : std::exchange(m_waiting, {}))
        writeEvent(event);
}

void SocketIoClient::handleEvent(const SocketIoPacket &event)
{
    const QPointer<SocketIoClient> self = this;
    const QString connection = m_id;
    const Handler handler = m_handlers.value(event.data[0].toString());
    if (handler) handler(event.data[1]);
    if (self && event.number && isConnected() && m_id == connection)
        write({SocketIoPacket::Answer, QJsonArray{}, event.number});
}

void SocketIoClient::write(const SocketIoPacket &packet)
{
    m_socket->sendTextMessage(QChar(Message) + packet.toText());
}

void SocketIoClient::writeEvent(const Event &event)
{
    if (event.delivery == MayComeTwice) m_writtenSincePong.append(event);
    write(event.packet);
}

void SocketIoClient::settle(qint64 question, const QJsonValue &answer)
{
    const auto promise = m_questions.take(question);
    if (!promise) return;
    promise->addResult(answer);
    promise->finish();
}

void SocketIoClient::lose(const QString &reason)
{
    qCInfo(socketIo).noquote() << "connection lost:" << reason;
    m_waiting = std::exchange(m_writtenBeforePong, {}) + std::exchange(m_writtenSincePong, {}) + m_waiting;
    m_reconnect.start();
    leave();
}

void SocketIoClient::leave()
{
    if (!m_socket) return;
    m_silence.stop();
    m_introduced = false;
    m_socket->disconnect(this);
    m_socket->close();
    m_socket.reset();
    const bool wasConnected = !std::exchange(m_id, {}).isEmpty();
    const QList<qint64> open = m_questions.keys();
    for (const qint64 question : open)
        settle(question, QJsonValue::Undefined);
    if (wasConnected) Q_EMIT disconnected();
}
