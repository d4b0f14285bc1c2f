#include "server/live/socket_io_client.h"
#include "server/urls.h"
#include "testing/stand_in_server.h"
#include "testing/testing.h"
#include <QSignalSpy>
#include <QWebSocket>
#include <QWebSocketServer>

using namespace std::chrono_literals;

// Sends its pings when the test wants them, and hears what the stand-in would lose.
class ScriptedServer : public QWebSocketServer {
public:
    QString heard; // the events, each a letter
    int pongs = 0;
    QStringList greeting{"0{}"};

    ScriptedServer() : QWebSocketServer("scripted", NonSecureMode)
    {
        listen(QHostAddress::LocalHost);
        connect(this, &QWebSocketServer::newConnection, this, [this] {
            m_client.reset(nextPendingConnection());
            connect(m_client.get(), &QWebSocket::textMessageReceived, this, &ScriptedServer::hear);
            for (const QString &message : std::as_const(greeting))
                m_client->sendTextMessage(message);
        });
    }
    QUrl address() const { return QUrl(QString("http://127.0.0.1:%1/").arg(serverPort())); }
    void ping() { m_client->sendTextMessage("2"); }
    void die() { m_client->abort(); }

private:
    void hear(const QString &message)
    {
        if (message.startsWith("40")) m_client->sendTextMessage(R"(40{"sid":"1"})");
        if (message.startsWith("42")) heard += message[4];
        if (message == "3") ++pongs;
    }
    std::unique_ptr<QWebSocket> m_client;
};

class SocketIoClientTest : public QObject {
    Q_OBJECT
private Q_SLOTS:
    void initTestCase() { m_server = std::make_unique<StandInServer>(); }
    void cleanupTestCase() { m_server.reset(); }

    void init()
    {
        m_server->control("reset");
        m_attempts = 0;
        m_client = std::make_unique<SocketIoClient>([this] {
            return SocketIoClient::Destination{Urls::baseurl(), {{"token", QString::number(++m_attempts)}}};
        });
        m_client->setReconnectDelay(10ms);
    }
    void cleanup() { m_client.reset(); }

    void textsArriveWhole_data()
    {
        QTest::addColumn<QString>("text");
        QTest::newRow("Hindi") << "दुकान की रसीद ₹५०";
        QTest::newRow("quotes and lines") << "\"a\"\\\n\u2028";
        QTest::newRow("1 MB") << QString("₹ 50 ").repeated(125'000);
    }

    void textsArriveWhole()
    {
        QFETCH(QString, text);
        connectClient();
        QCOMPARE(echo(text), text);
    }

    void acknowledgesWhatTheServerAsks()
    {
        QJsonValue received;
        m_client->on("permission_update", [&](const QJsonValue &payload) { received = payload; });
        connectClient();
        const QJsonObject payload{{"device_id", "7"}};
        QCOMPARE(
            m_server->control("ask", {{"event", "permission_update"}, {"payload", payload}}).toArray().size(),
            1);
        QCOMPARE(received, payload);
    }

    void missingAnswers()
    {
        const QString event = "status:deleted_sync";
        QVERIFY(await(m_client->ask(event, {})).isUndefined());
        connectClient();
        m_server->pause();
        QVERIFY(await(m_client->ask(event, {}, 1ms)).isUndefined());
        m_server->resume();
        auto question = m_client->ask(event, {});
        m_client->close();
        QVERIFY(await(std::move(question)).isUndefined());
    }

    void answersPings()
    {
        ScriptedServer server;
        SocketIoClient client([&] { return SocketIoClient::Destination{server.address(), {}}; });
        client.open();
        QTRY_VERIFY(client.isConnected());
        for (int pongs = 1; pongs < 4; ++pongs) {
            server.ping();
            QTRY_COMPARE(server.pongs, pongs);
        }
    }

    void noticesASilentServer()
    {
        m_server->control("ping", {{"every_ms", 400}, {"timeout_ms", 400}});
        connectClient();
        QSignalSpy lost(m_client.get(), &SocketIoClient::disconnected);
        m_server->pause();
        QVERIFY(lost.wait());
        m_server->resume();
        QTRY_VERIFY(m_client->isConnected());
    }

    void comesBackWithPresentCredentialsAndWaitingEvents()
    {
        connect(m_client.get(), &SocketIoClient::disconnected, this,
                [this] { m_client->send("generate_qr", QJsonObject()); });
        int codes = 0;
        m_client->on("qr_generated", [&](const QJsonValue &) { codes += 100; });
        m_client->on("qr_generated", [&](const QJsonValue &) { ++codes; });
        connectClient();
        m_server->control("drop");
        QTRY_COMPARE(codes, 1);

        QStringList tokens;
        const QJsonArray requests = m_server->control("requests").toArray();
        for (const QJsonValue &request : requests)
            tokens += request["fields"]["token"].toString();
        QCOMPARE(tokens, QStringList({"1", "2"}));
    }

    void closingForgetsWhatWaited()
    {
        const QJsonValue code = m_server->control("qr_code");
        m_client->setReconnectDelay(1h);
        connectClient();
        m_server->control("drop");
        QTRY_VERIFY(!m_client->isConnected());
        m_client->send("generate_qr", QJsonObject());
        m_client->close();
        m_client->send("generate_qr", QJsonObject());

        connectClient();
        QCOMPARE(echo("later"), "later");
        QCOMPARE(m_server->control("qr_code"), code);
    }

    void whatADeadConnectionMayHaveLostGoesOutAgain()
    {
        ScriptedServer server;
        SocketIoClient client([&] { return SocketIoClient::Destination{server.address(), {}}; });
        client.setReconnectDelay(10ms);
        client.open();
        QTRY_VERIFY(client.isConnected());
        client.send("a", {}, SocketIoClient::MayComeTwice);
        for (const char *event :
             {"b", "c"}) { // with the second ping, the first event has arrived for certain
            server.ping();
            QTRY_COMPARE(server.pongs, *event - 'a');
            client.send(event, {}, SocketIoClient::MayComeTwice);
        }
        client.send("d", {});
        QTRY_COMPARE(server.heard, "abcd");
        server.die();
        QTRY_COMPARE(server.heard, "abcdbc");

        client.close(); // the next one may speak for another user
        client.open();
        QTRY_VERIFY(client.isConnected());
        client.send("e", {});
        QTRY_COMPARE(server.heard, "abcdbce");
    }

    void mayBeClosedByAQuestionBeforeTheGreeting()
    {
        ScriptedServer server;
        server.greeting = {R"(0{"pingInterval":2147483647,"pingTimeout":2147483647})", R"(427["logout",{}])"};
        SocketIoClient client([&] { return SocketIoClient::Destination{server.address(), {}}; });
        bool isClosed = false;
        client.on("logout", [&](const QJsonValue &) {
            client.close();
            isClosed = true;
        });
        client.open();
        QTRY_VERIFY(isClosed);
    }

    void refusesBadCertificates_data()
    {
        QTest::addColumn<QString>("kind");
        for (const char *kind : {"expired", "foreign", "self-signed"})
            QTest::newRow(kind) << kind;
    }

    void refusesBadCertificates()
    {
        QFETCH(QString, kind);
        const StandInServer impostor({"--certificate", kind});
        const QSignalSpy connected(m_client.get(), &SocketIoClient::connected);
        m_client->open();
        QTRY_COMPARE_GE(m_attempts, 3);
        QCOMPARE(connected.size(), 0);
    }

private:
    void connectClient()
    {
        m_client->open();
        QTRY_VERIFY(m_client->isConnected());
    }

    QString echo(const QString &text)
    {
        return await(m_client->ask("status:deleted_sync", QJsonObject{{"cursor", text}}))["nextCursor"]
            .toString();
    }

    std::unique_ptr<StandInServer> m_server;
    std::unique_ptr<SocketIoClient> m_client;
    int m_attempts = 0;
};

QUORVAN_TEST(SocketIoClientTest)
#include "tst_socket_io_client.moc"
