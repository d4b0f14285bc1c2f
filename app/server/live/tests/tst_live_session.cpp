#include "core/clock.h"
#include "core/storage/pref_utils.h"
#include "core/unfinished_work.h"
#include "platform/platform_services.h"
#include "server/api.h"
#include "server/live/chat_user_list_provider.h"
#include "server/live/live_events.h"
#include "server/session.h"
#include "testing/sign_in.h"
#include "testing/stand_in_server.h"
#include "testing/testing.h"
#include <QSignalSpy>

using namespace std::chrono_literals;

class LiveSessionTest : public QObject {
    Q_OBJECT
private Q_SLOTS:
    void initTestCase()
    {
        platformServices().connectivity = std::make_unique<Connectivity>();
        m_server = std::make_unique<StandInServer>();
        LiveEvents::on("pos_update",
                       [this](const QJsonObject &payload) { m_updates += payload["order_id"].toInt(); });
    }
    void cleanupTestCase() { m_server.reset(); }

    void init()
    {
        m_server->control("reset");
        m_updates.clear();
        liveChannel->socket()->setReconnectDelay(10ms);
    }
    void cleanup()
    {
        Clock::run();
        endSession();
    }

    void comesBackWithOneHandlerForEachEvent()
    {
        QVERIFY(signIn("9000000001"));
        liveChannel->initializeSocket();
        liveChannel->initializeSocket();
        for (int round : {1, 2, 3}) {
            tellOthers(round); // arrives here too, once this device has joined its account
            QTRY_COMPARE(m_updates.size(), round);
            QSignalSpy lost(liveChannel->socket(), &SocketIoClient::disconnected);
            m_server->control("drop");
            QVERIFY(lost.size() || lost.wait());
        }
        QCOMPARE(m_updates, QList({1, 2, 3}));
        QCOMPARE(m_server->requests("notification/update_fcm"), 1);
    }

    void anUnansweredLoginCheckIsAskedAgain_data()
    {
        QTest::addColumn<bool>("isSilent");
        QTest::newRow("no answer") << true;
        QTest::newRow("a senseless one") << false;
    }

    void anUnansweredLoginCheckIsAskedAgain()
    {
        QFETCH(bool, isSilent);
        QVERIFY(signIn("9000000001"));
        Clock::stopAt(0);
        if (isSilent)
            m_server->control("delay", {{"path", "check_login"}, {"ms", 60'000}, {"times", 1}});
        else
            m_server->control("fail", {{"path", "check_login"}, {"body", QJsonObject{{"message", "Busy"}}}});
        QSignalSpy connections(liveChannel->socket(), &SocketIoClient::connected);
        QSignalSpy joins(&appContainer.read(liveChannel), &ChatUserListProvider::joined);
        liveChannel->initializeSocket();
        tellOthers(1);
        QVERIFY(connections.wait());
        if (isSilent) Clock::stopAt(30'000);

        QTRY_COMPARE(m_updates, QList({1}));
        QCOMPARE(connections.size(), 2);
        QTRY_COMPARE(joins.size(), 1);
    }

    void reloadsWaitForTheAnswerToJoiningButEventsDoNot()
    {
        QVERIFY(signIn("9000000001"));
        Clock::stopAt(0);
        m_server->control("delay", {{"path", "joinself"}, {"ms", 60'000}});
        const QSignalSpy joins(&appContainer.read(liveChannel), &ChatUserListProvider::joined);
        liveChannel->initializeSocket();
        tellOthers(1);
        QTRY_COMPARE(m_updates, QList({1}));
        QCOMPARE(joins.size(), 0);
        Clock::stopAt(5000); // but not for ever
        QTRY_COMPARE(joins.size(), 1);
    }

    void fetchesAMissingReferralCode()
    {
        QVERIFY(signIn("9000000001"));
        const QString code = liveChannel->referralCode();
        PrefUtils::setreferralcode({});
        liveChannel->initializeSocket();
        QTRY_COMPARE(liveChannel->referralCode(), code);
        QVERIFY(!code.isEmpty());
    }

    void comesBackWithTheNetwork()
    {
        QVERIFY(signIn("9000000001"));
        liveChannel->socket()->setReconnectDelay(1h);
        connectChannel();
        m_server->control("drop");
        QTRY_VERIFY(!liveChannel->isConnected());
        Q_EMIT platformServices().connectivity->changed(false);
        Q_EMIT platformServices().connectivity->changed(true);
        QTRY_VERIFY(liveChannel->isConnected());
    }

    void aRefusedLoginEndsTheSession()
    {
        QVERIFY(signIn("9000000001"));
        connectChannel();
        m_server->control("refuse_login", {{"on", true}});
        m_server->control("drop");
        QTRY_VERIFY(!Session::isOpen());
        QVERIFY(!liveChannel->isConnected());
    }

    void aLogoutWaitsForNoPrintDialog()
    {
        const auto comes = [](const char *number) {
            QVERIFY(signIn(number));
            liveChannel->logOut();
            QVERIFY(Session::isOpen());
        };
        const UnfinishedWork::UnderWay dialog;
        Clock::stopAt(0);
        comes("9000000001");
        endSession();
        comes("9000000002"); // the first one still waits
        Clock::stopAt(120'000);
        QTRY_VERIFY(!Session::isOpen());
        QVERIFY(PrefUtils::getUserId().isEmpty());
    }

    void oneCheckSettlesTheDoubtsOfManyCalls()
    {
        QVERIFY(signIn("9000000001"));
        connectChannel();
        QTRY_VERIFY(!UnfinishedWork::isUnderWay());
        // The first check finds the session good, and each further one ends it.
        m_server->control("refuse_login", {{"on", true}});
        m_server->control("fail", {{"path", "check_login"}, {"body", QJsonObject{{"status", true}}}});
        m_server->control("fail", {{"path", "some/call"}, {"status", 401}, {"times", 9}});
        const auto ask = [] { return Api::request("test", HttpMethod::get, "some/call"); };

        Clock::stopAt(0);
        std::vector<QCoro::Task<Reply>> calls;
        for (int call = 0; call < 8; ++call)
            calls.push_back(ask());
        for (auto &call : calls)
            QCOMPARE(await(std::move(call)).outcome(), Reply::SignedOut);
        Clock::stopAt(1000);
        for (int turn : {1, 2}) // the check goes out during the first, so it is answered before the second
            QVERIFY2(!await(liveChannel->socket()->ask("sku:generate", QJsonObject())).isUndefined(),
                     qPrintable(QString::number(turn)));
        QVERIFY(Session::isOpen());

        await(ask());
        Clock::stopAt(2000);
        QTRY_VERIFY(!Session::isOpen());
        QCOMPARE(Session::reasonOfEnd(), "sessionover");
    }

    void theNextUserHasAChannelOfTheirOwn()
    {
        QVERIFY(signIn("9000000001"));
        connectChannel();
        const QString first = PrefUtils::getToken();
        tellOthers(1);
        QTRY_COMPARE(m_updates.size(), 1);

        endSession();
        QVERIFY(!liveChannel->isConnected());
        Q_EMIT platformServices().connectivity->changed(true);
        tellOthers(2);

        QVERIFY(signIn("9000000002"));
        const QString second = PrefUtils::getToken();
        connectChannel();
        tellOthers(3);
        QTRY_COMPARE(m_updates, QList({1, 3}));
        QCOMPARE(tokensOfConnections(), QStringList({first, second}));
    }

    void findsUsersByNumber()
    {
        QVERIFY(signIn("9000000001"));
        QVERIFY(!await(liveChannel->checkUserExist("9000000002")));
        const auto found = await(liveChannel->checkUserExist("9000000001"));
        QVERIFY(found);
        QCOMPARE(found->mobileNo, "9000000001");
    }

private:
    void connectChannel()
    {
        liveChannel->initializeSocket();
        QTRY_VERIFY(liveChannel->isConnected());
    }

    void tellOthers(int order)
    {
        liveChannel->socket()->send("pos_update", QJsonObject{{"order_id", order}});
    }

    QStringList tokensOfConnections()
    {
        QStringList tokens;
        for (const QJsonObject &request : m_server->received("socket.io"))
            tokens += request["fields"]["token"].toString();
        return tokens;
    }

    std::unique_ptr<StandInServer> m_server;
    QList<int> m_updates;
};

QUORVAN_TEST(LiveSessionTest)
#include "tst_live_session.moc"
