#pragma once
#include <QCoroTask>
#include <QHash>
#include <QJsonObject>
#include <QJsonValue>
#include <QPromise>
#include <QTimer>
#include <QUrl>
#include <chrono>
#include <functional>
#include <memory>
#include <optional>

class QWebSocket;
struct SocketIoPacket;

// A connection to a Socket.IO server (protocol 5 on Engine.IO 4, websocket only). Once opened it comes back
// by itself after each loss, until it is closed.
class SocketIoClient : public QObject {
    Q_OBJECT
public:
    struct Destination {
        QUrl server;
        QJsonObject credentials;
    };
    // Asked for before each attempt to connect. None: there is nobody to connect for, so the client closes.
    using FindDestination = std::function<std::optional<Destination>()>;
    using Handler = std::function<void(const QJsonValue &payload)>;

    explicit SocketIoClient(FindDestination destination, QObject *parent = nullptr);
    ~SocketIoClient() override;

    void open(); // at once, also while it waits to come back
    void close();
    bool isConnected() const { return !m_id.isEmpty(); }
    QString id() const { return m_id; } // the server's name for the present connection
    void setReconnectDelay(std::chrono::milliseconds delay) { m_reconnect.setInterval(delay); }

    // What is asked first on each new connection. Events wait until that is settled. False ends the
    // connection, so that the next one asks again.
    void setIntroduction(std::function<QCoro::Task<bool>()> introduce) { m_introduce = std::move(introduce); }

    // At most one handler for each event: a new one takes the place of the earlier.
    void on(const QString &event, Handler handler);

    // While the connection is lost the event waits for the next one; a closed client sends nothing. A
    // connection can die without a word: an event that may come twice goes out again with the next one,
    // unless the server is known to have it.
    enum Delivery { Once, MayComeTwice };
    void send(const QString &event, const QJsonValue &payload, Delivery delivery = Once);

    // The server's answer; undefined when there is none within the limit, or no connection.
    QCoro::Task<QJsonValue> ask(QString event, QJsonValue payload,
                                std::chrono::milliseconds limit = std::chrono::seconds(30));

Q_SIGNALS:
    void connected();
    void disconnected();

private:
    struct Event;

    void connectToServer();
    void read(const QString &message);
    void shakeHands(const QString &parameters);
    void handle(const SocketIoPacket &packet);
    QCoro::Task<void> welcome(QString id);
    void handleEvent(const SocketIoPacket &event);
    void write(const SocketIoPacket &packet);
    void writeEvent(const Event &event);
    void answerPing(const QString &content);
    void settle(qint64 question, const QJsonValue &answer);
    void lose(const QString &reason);
    void leave();

    FindDestination m_destination;
    std::unique_ptr<QWebSocket, QScopedPointerDeleteLater> m_socket;
    QJsonObject m_credentials;
    std::function<QCoro::Task<bool>()> m_introduce;
    QString m_id;
    bool m_introduced = false;
    QHash<QString, Handler> m_handlers;
    QList<Event> m_waiting;
    // Those that may come twice: written before the last ping was answered, and since. The next ping tells
    // that the answer has arrived, and so has all that went out before it.
    QList<Event> m_writtenBeforePong;
    QList<Event> m_writtenSincePong;
    QHash<qint64, std::shared_ptr<QPromise<QJsonValue>>> m_questions;
    qint64 m_lastQuestion = 0;
    QTimer m_silence; // runs out when the server has not been heard for too long
    QTimer m_reconnect;
};
