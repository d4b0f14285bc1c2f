#include "server/live/socket_io_client.h"
#include "testing/testing.h"
#include <QProcess>
#include <QSignalSpy>
#include <csignal>

using namespace std::chrono_literals;

class SocketIoClientTest : public QObject {
    Q_OBJECT
private Q_SLOTS:
    void init() { startServer(20s); }

    void cleanup()
    {
        m_client.reset();
        stopServer();
    }

    void answersArriveWhole_data()
    {
        QTest::addColumn<QString>("text");
        QTest::newRow("Hindi") << "दुकान की रसीद ₹५०";
        QTest::newRow("quotes and lines") << "\"a\"\\\n\u2028";
        QTest::newRow("1 MB") << QString("₹ 50 ").repeated(150'000);
    }

    void answersArriveWhole()
    {
        QFETCH(QString, text);
        connectClient();
        const QJsonObject payload{{"text", text}};
        QCOMPARE(await(m_client->ask("echo", payload)).toObject(), payload);
    }

    void acknowledgesQuestionsOfTheServer()
    {
        QStringList received;
        m_client->on("question", [&](const QJsonValue &payload) { received += payload.toString(); });
        m_client->on("acknowledged",
                     [&](const QJsonValue &payload) { received += payload.toString() + "!"; });
        connectClient();
        m_client->send("ask_back", "scan");
        QTRY_COMPARE(received, QStringList({"scan", "scan!"}));
    }

    void missingAnswers()
    {
        QVERIFY(await(m_client->ask("echo", {})).isUndefined());
        connectClient();
        QVERIFY(await(m_client->ask("echo_late", {}, 10ms)).isUndefined());

        auto question = m_client->ask("echo_late", {});
        m_client->send("send_away", {});
        QVERIFY(await(std::move(question)).isUndefined());
    }

    // The server would drop a client that leaves two pings unanswered.
    void answersPings()
    {
        startServer(200ms);
        connectClient();
        QCOMPARE(await(m_client->ask("echo_late", "still there")), "still there");
    }

    void noticesASilentServer()
    {
        startServer(200ms);
        connectClient();
        QSignalSpy lost(m_client.get(), &SocketIoClient::disconnected);
        ::kill(pid_t(m_server.processId()), SIGSTOP);
        QVERIFY(lost.wait());
        ::kill(pid_t(m_server.processId()), SIGCONT);
        QTRY_VERIFY(m_client->isConnected());
    }

    void comesBackWithPresentCredentialsAndWaitingEvents()
    {
        QStringList tokens;
        int acknowledged = 0;
        m_client->on("welcome", [&](const QJsonValue &) { tokens += "replaced handler"; });
        m_client->on("welcome", [&](const QJsonValue &payload) { tokens += payload["token"].toString(); });
        m_client->on("acknowledged", [&](const QJsonValue &) { ++acknowledged; });
        connect(m_client.get(), &SocketIoClient::disconnected, this,
                [this] { m_client->send("ask_back", "after the loss"); });

        m_destination->credentials = {{"token", "first"}};
        connectClient();
        m_destination->credentials = {{"token", "second"}};
        m_client->send("send_away", {});
        QTRY_COMPARE(acknowledged, 1);
        QCOMPARE(tokens, QStringList({"first", "second"}));
    }

    void closingForgetsWhatWaited()
    {
        QStringList acknowledged;
        m_client->on("acknowledged", [&](const QJsonValue &payload) { acknowledged += payload.toString(); });
        m_client->setReconnectDelay(1h);
        connectClient();
        m_client->send("send_away", {});
        QTRY_VERIFY(!m_client->isConnected());
        m_client->send("ask_back", "of the one before");
        m_client->close();
        m_client->send("ask_back", "too late");

        connectClient();
        m_client->send("ask_back", "of the next");
        QTRY_VERIFY(!acknowledged.isEmpty());
        QCOMPARE(acknowledged, QStringList("of the next"));
    }

private:
    void startServer(std::chrono::duration<double> pings)
    {
        stopServer();
        m_server.setProcessChannelMode(QProcess::ForwardedErrorChannel);
        m_server.start("/usr/bin/python3",
                       {QStringLiteral(SOCKET_IO_SERVER), QString::number(pings.count())});
        QVERIFY(m_server.waitForReadyRead());
        m_destination = {
            QUrl("http://127.0.0.1:" + QString::fromLatin1(m_server.readLine().trimmed())), {}, {}};
        m_client = std::make_unique<SocketIoClient>([this] { return m_destination; });
        m_client->setReconnectDelay(10ms);
    }

    void stopServer()
    {
        m_server.kill();
        m_server.waitForFinished();
    }

    void connectClient()
    {
        m_client->open();
        QTRY_VERIFY(m_client->isConnected());
    }

    QProcess m_server;
    std::optional<SocketIoClient::Destination> m_destination;
    std::unique_ptr<SocketIoClient> m_client;
};

QUORVAN_TEST(SocketIoClientTest)
#include "tst_socket_io_client.moc"
