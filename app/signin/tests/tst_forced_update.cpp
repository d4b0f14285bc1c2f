#include "account/auth_provider.h"
#include "core/clock.h"
#include "core/deployment.h"
#include "core/pages/pages.h"
#include "core/provider.h"
#include "dialogs/messages.h"
#include "navigation/root_navigator.h"
#include "platform/platform_services.h"
#include "server/session.h"
#include "signin/arrival.h"
#include "testing/stand_in_server.h"
#include "testing/test_window.h"
#include "testing/testing.h"
#include <QSignalSpy>

using namespace Qt::StringLiterals;

class FakeBrowser : public LinkOpener {
public:
    explicit FakeBrowser(QUrl &opened) : m_opened(opened) {}
    bool open(const QUrl &link) override { return m_opened = link, false; }

private:
    QUrl &m_opened;
};

class ForcedUpdateTest : public QObject {
    Q_OBJECT

    static void requireUpdate(StandInServer &server, int times = 1)
    {
        const QJsonObject update{{u"current_version"_s, u"99.0.0"_s},
                                 {u"release_note"_s, u"[\"Faster bills\", \"Fewer clicks\"]"_s}};
        server.control(u"fail"_s,
                       {{u"path"_s, u"setting/force_updates"_s},
                        {u"status"_s, 200},
                        {u"times"_s, times},
                        {u"body"_s, QJsonObject{{u"success"_s, true}, {u"AppForceUpdate"_s, update}}}});
    }

private Q_SLOTS:
    void init() { appContainer.clear(); }

    void aFailedCheckIsToldOnceAndWarnsOfNoChange()
    {
        StandInServer server;
        for (const int status : {429, 504, 200}) {
            server.control(u"fail"_s,
                           {{"path", "setting/force_updates"}, {"status", status}, {"body", "<html>"}});
            await(Arrival::checkVersion());
            QCOMPARE(messages->snackBar().text, status == 429 ? u"Something went wrong! Please try again."_s
                                                              : u"No response from server"_s);
            messages->nextSnackBar();
            QVERIFY(messages->snackBar().text.isEmpty());
        }
    }

    void nothingElseCanBeReached()
    {
        StandInServer server;
        TestWindow window;
        QUrl opened;
        platformServices().linkOpener = std::make_unique<FakeBrowser>(opened);
        Pages::add(u"BottomBar"_s, Pages::file(u"NodataPage"_s));
        const auto current = [] { return rootNavigator->current()->name(); };

        Arrival::atMainScreen();
        await(Arrival::checkVersion());
        QCOMPARE(current(), u"BottomBar"_s);

        requireUpdate(server);
        await(Arrival::checkVersion());
        QCOMPARE(rootNavigator->stack().size(), 1);
        QCOMPARE(current(), u"ForceUpdateScreen"_s);
        QVERIFY(window.find(u"Critical Upgrade Required"_s));
        QVERIFY(window.find(u"Fewer clicks"_s));
        QVERIFY(window.find(u"Update to: v99.0.0"_s));

        const QString address = Deployment::text(u"downloadPage"_s);
        QVERIFY(!window.find(address));
        QVERIFY(window.click(u"Upgrade App Now"_s));
        QCOMPARE(opened, QUrl(address));
        QTRY_VERIFY(window.find(address)); // no browser came

        const QSignalSpy exit(window.engine(), &QQmlEngine::exit);
        QVERIFY(window.click(u"Exit"_s));
        QCOMPARE(exit.size(), 1);

        endSession();
        QCOMPARE(current(), u"ForceUpdateScreen"_s);
    }

    void itWaitsForWhatTheUserHasUnderHisHands_data()
    {
        QTest::addColumn<bool>("isWithdrawn");
        QTest::newRow("still required") << false;
        QTest::newRow("withdrawn meanwhile") << true;
    }

    void itWaitsForWhatTheUserHasUnderHisHands()
    {
        QFETCH(bool, isWithdrawn);
        StandInServer server;
        TestWindow window;
        rootNavigator->replaceAll(u"NodataPage"_s);
        OpenPage *bill = rootNavigator->current();
        bill->setUnsaved(this, true);
        requireUpdate(server, isWithdrawn ? 1 : 2);
        QCoro::Task<void> check = Arrival::checkVersion();
        QTRY_VERIFY(authProvider->forceUpdate()->isRequired());
        QCOMPARE(rootNavigator->current(), bill);
        bill->setUnsaved(this, false);
        Clock::stopAt(Clock::now() + 60'000); // its receipt has been handed over, too
        await(check);
        Clock::run();
        QCOMPARE(Arrival::isAtUpdate(), !isWithdrawn);
        QCOMPARE(authProvider->forceUpdate()->isRequired(), !isWithdrawn);
    }
};

QUORVAN_TEST(ForcedUpdateTest)
#include "tst_forced_update.moc"
