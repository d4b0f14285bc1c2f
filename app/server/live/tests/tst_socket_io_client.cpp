#include "server/live/socket_io_client.h"
#include "testing/testing.h"
#include <QProcess>
#include <QSignalSpy>
#include <csignal>

using namespace std::chrono_literals;
using namespace Qt::StringLiterals;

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
        QTest::newRow("Hindi") << u"दुकान की रसीद ₹५०"_s;
        QTest::newRow("quotes and lines") << u"\"a\"\\\n\u2028"_s;
        QTest::newRow("1 MB") << QString(u"₹ 50 "_s).repeated(150'000);
    }

    void answersArriveWhole()
    {
        QFETCH(QString, text);
        connectClient();
        const QJsonObject payload{{u"text"_s, text}};
        QCOMPARE(await(m_client->ask(u"echo"_s, payload)).toObject(), payload);
    }

    void acknowledgesQuestionsOfTheServer()
    {
        QStringList received;
        m_client->on(u"question"_s, [&](const QJsonValue &payload) { received += payload.toString(); });
        m_client->on(u"acknowledged"_s,
                     [&](const QJsonValue &payload) { received += payload.toString() + u"!"_s; });
        connectClient();
        m_client->send(u"ask_back"_s, u"scan"_s);
        QTRY_COMPARE(received, QStringList({u"scan"_s, u"scan!"_s}));
    }

    void missingAnswers()
    {
        QVERIFY(await(m_client->ask(u"echo"_s, {})).isUndefined());
        connectClient();
        QVERIFY(await(m_client->ask(u"echo_late"_s, {}, 10ms)).isUndefined());

        auto question = m_client->ask(u"echo_late"_s, {});
        m_client->send(u"send_away"_s, {});
        QVERIFY(await(std::move(question)).isUndefined());
    }

    // The server would drop a client that leaves two pings unanswered.
    void answersPings()
    {
        startServer(200ms);
        connectClient();
        QCOMPARE(await(m_client->ask(u"echo_late"_s, u"still there"_s)), u"still there"_s);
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
        m_client->on(u"welcome"_s, [&](const QJsonValue &) { tokens += u"replaced handler"_s; });
        m_client->on(u"welcome"_s,
                     [&](const QJsonValue &payload) { tokens += payload[u"token"].toString(); });
        m_client->on(u"acknowledged"_s, [&](const QJsonValue &) { ++acknowledged; });
        connect(m_client.get(), &SocketIoClient::disconnected, this,
                [this] { m_client->send(u"ask_back"_s, u"after the loss"_s); });

        m_destination->credentials = {{u"token"_s, u"first"_s}};
        connectClient();
        m_destination->credentials = {{u"token"_s, u"second"_s}};
        m_client->send(u"send_away"_s, {});
        QTRY_COMPARE(acknowledged, 1);
        QCOMPARE(tokens, QStringList({u"first"_s, u"second"_s}));
    }

    void closingForgetsWhatWaited()
    {
        QStringList acknowledged;
        m_client->on(u"acknowledged"_s,
                     [&](const QJsonValue &payload) { acknowledged += payload.toString(); });
        m_client->setReconnectDelay(1h);
        connectClient();
        m_client->send(u"send_away"_s, {});
        QTRY_VERIFY(!m_client->isConnected());
        m_client->send(u"ask_back"_s, u"of the one before"_s);
        m_client->close();
        m_client->send(u"ask_back"_s, u"too late"_s);

        connectClient();
        m_client->send(u"ask_back"_s, u"of the next"_s);
        QTRY_VERIFY(!acknowledged.isEmpty());
        QCOMPARE(acknowledged, QStringList(u"of the next"_s));
    }

private:
    void startServer(std::chrono::duration<double> pings)
    {
        stopServer();
        m_server.setProcessChannelMode(QProcess::ForwardedErrorChannel);
        m_server.start(u"/usr/bin/python3"_s,
                       {QStringLiteral(SOCKET_IO_SERVER), QString::number(pings.count())});
        QVERIFY(m_server.waitForReadyRead());
        m_destination = {
            QUrl(u"http://127.0.0.1:"_s + QString::fromLatin1(m_server.readLine().trimmed())), {}, {}};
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
