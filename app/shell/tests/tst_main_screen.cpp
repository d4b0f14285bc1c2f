#include "business/add_busines_provider.h"
#include "business/permissions/permission_provider.h"
#include "core/clock.h"
#include "core/storage/pref_utils.h"
#include "core/translation_service.h"
#include "dialogs/dialogs.h"
#include "navigation/panel_navigation_provider.h"
#include "navigation/root_navigator.h"
#include "server/live/chat_user_list_provider.h"
#include "server/session.h"
#include "testing/sign_in.h"
#include "testing/staff_device.h"
#include "testing/stand_in_server.h"
#include "testing/test_window.h"
#include "testing/testing.h"
#include <QQuickItem>
#include <QSignalSpy>

using namespace Qt::StringLiterals;
using FetchState = AddBusinesProvider::BusinessFetchState;

class MainScreenTest : public QObject {
    Q_OBJECT

    StandInServer m_server;
    std::unique_ptr<TestWindow> window;

    static constexpr const char *rights = "permission/*";
    static constexpr const char *catalogue = "setting/modules-with-submodules/1";
    static constexpr const char *businesses = "bussiness/my_bussinesses";
    const QString dashboard = u"Quick Actions"_s;

    bool isWaiting() const { return window->find(u"Setting up your account"_s); }
    bool isOpen() const { return !isWaiting() && window->find(dashboard); }

    // The program, with what its last run has left.
    void start()
    {
        window.reset();
        appContainer.clear();
        window = std::make_unique<TestWindow>();
        Clock::stopAt(0);
        rootNavigator->push(u"Splashsreen"_s);
        QTRY_VERIFY(window->find(u"POWERED BY"_s));
        Clock::stopAt(1000);
    }

    void signIn(const QString &mobile = u"9876543210"_s)
    {
        QVERIFY(::signIn(mobile));
        QCOMPARE(rootNavigator->current()->name(), u"BottomBar"_s);
    }

    void arrive()
    {
        signIn();
        QTRY_VERIFY(isOpen());
    }

private Q_SLOTS:
    void init()
    {
        m_server.control(u"reset"_s);
        window = std::make_unique<TestWindow>();
    }

    void cleanup()
    {
        Clock::run();
        endSession();
        window.reset();
    }

    void fromTheStartToTheLogout()
    {
        start();
        QTRY_VERIFY(window->find(u"Send OTP"_s));
        window->type(u"9876543210"_s);
        window->click(qsTr(u"agree"_s));
        window->click(u"Send OTP"_s);
        QTRY_VERIFY(window->find(u"Login"_s));
        window->type(u"123456"_s);
        window->press(Qt::Key_Return);
        QTRY_VERIFY(isWaiting());
        QTRY_VERIFY(isOpen());

        start();
        QTRY_VERIFY(isWaiting());
        QTRY_VERIFY(isOpen());
        panelNavProvider->push(u"SettingScreen"_s);
        QTRY_VERIFY(window->find(u"Policies"_s));
        window->click(u"Logout"_s);
        QTRY_VERIFY(window->find(u"Yes"_s));
        window->click(u"Yes"_s);
        QTRY_VERIFY(window->find(u"Send OTP"_s));

        // Whoever comes next finds nothing of the one before.
        signIn(u"9123456780"_s);
        QVERIFY(isWaiting());
        QTRY_VERIFY(isOpen());
        QCOMPARE(business->selectedBusiness().bussinessName, u"Khan Medical Store"_s);
        QVERIFY(!panelNavProvider->canGoBack());
    }

    void anEditorIsNeverCutOff()
    {
        arrive();
        panelNavProvider->push(u"NewInvoiceTab"_s);
        const QQuickItem *editor = window->find(u"Net Total"_s);
        QVERIFY(editor);
        while (!editor->property("hasPickerBeside").isValid())
            editor = editor->parentItem();
        QTRY_COMPARE(editor->width(), 384);
        for (const int width : {700, 450}) {
            window->resize(width, 720);
            QTRY_COMPARE(editor->width(), width);
            QVERIFY(window->find(u"Add items"_s) && window->find(u"Back"_s));
        }
    }

    void lateAnswers_data()
    {
        QTest::addColumn<QString>("path");
        QTest::addColumn<bool>("isStaff");
        QTest::addColumn<int>("limit");
        QTest::addColumn<QString>("what");
        QTest::newRow("rights") << rights << true << 4000 << u"your permissions"_s;
        QTest::newRow("catalogue") << catalogue << false << 5000 << u"your permissions"_s;
        QTest::newRow("businesses") << businesses << false << 8000 << u"your businesses"_s;
    }

    void lateAnswers()
    {
        QFETCH(QString, path);
        QFETCH(bool, isStaff);
        QFETCH(int, limit);
        QFETCH(QString, what);
        signIn();
        Clock::stopAt(0);
        m_server.control(u"delay"_s, {{u"path"_s, path}, {u"ms"_s, 20'000}});
        QVERIFY(beginAgain(isStaff));
        if (path != businesses) QTRY_COMPARE(business->businessFetchState(), FetchState::Loaded);
        if (path != catalogue) QTRY_VERIFY(!permissionProvider->moduleCatalog().isEmpty());

        Clock::stopAt(limit - 1);
        QCoreApplication::processEvents();
        QVERIFY(isWaiting());
        Clock::stopAt(limit);
        QTRY_VERIFY(!isWaiting());
        QTRY_VERIFY(window->find(u"Still getting %1…"_s.arg(what)));
        // A held answer would keep one of the six connections from the tests that follow.
        m_server.control(u"delay"_s, {{u"path"_s, path}, {u"ms"_s, 0}});
    }

    void aSilentServerComesBack()
    {
        signIn();
        Clock::stopAt(0);
        m_server.pause();
        QVERIFY(beginAgain(true));
        Clock::stopAt(8000);
        const QString notice = u"Still getting your businesses and permissions…"_s;
        QTRY_VERIFY(window->find(notice));
        QVERIFY(!isWaiting());

        m_server.resume();
        QTRY_VERIFY(!window->find(notice));
        QTRY_VERIFY(window->find(dashboard));
    }

    void refusedAnswers_data()
    {
        QTest::addColumn<QString>("path");
        QTest::addColumn<bool>("isStaff");
        QTest::addColumn<QString>("notice");
        const QString ofRights = u"We couldn't get your permissions. Check the internet and try again."_s;
        QTest::newRow("rights") << rights << true << ofRights;
        QTest::newRow("catalogue") << catalogue << false << ofRights;
        QTest::newRow("businesses") << businesses << false
                                    << u"We couldn't get your businesses. Closed until ten"_s;
    }

    void refusedAnswers()
    {
        QFETCH(QString, path);
        QFETCH(bool, isStaff);
        QFETCH(QString, notice);
        arrive();
        const QJsonObject refusal{{u"status"_s, false}, {u"message"_s, u"Closed until ten"_s}};
        m_server.control(u"fail"_s,
                         {{u"path"_s, path}, {u"status"_s, 500}, {u"body"_s, refusal}, {u"times"_s, 1000}});
        QVERIFY(beginAgain(isStaff));
        QTRY_VERIFY(liveChannel->isConnected());
        QTRY_VERIFY(window->find(notice));

        m_server.control(u"fail"_s, {{u"path"_s, path}, {u"times"_s, 0}});
        window->click(u"Retry"_s);
        QTRY_VERIFY(!window->find(notice));
        QTRY_VERIFY(window->find(dashboard));
    }

    void eachReconnectionReadsTheRights()
    {
        arrive();
        QTRY_VERIFY(liveChannel->isConnected());
        const QSignalSpy joined(liveChannel.operator->(), &ChatUserListProvider::joined);
        m_server.control(u"delay"_s, {{u"path"_s, businesses}, {u"ms"_s, 20'000}});
        m_server.control(u"delay"_s, {{u"path"_s, rights}, {u"ms"_s, 20'000}});
        business->MyBusineesList();
        const QString ownRights = u"permission/"_s + PrefUtils::getdeviceId();
        for (int round = 0; round < 3; ++round) { // the earlier ones are still loading, too
            m_server.control(u"drop"_s);
            QTRY_VERIFY(!liveChannel->isConnected());
            const int before = m_server.requests(ownRights);
            const qsizetype joinedBefore = joined.size();
            liveChannel->initializeSocket();
            // Not for a request alone: it may be an earlier, late one, and the next drop would find nothing
            // to cut.
            QTRY_VERIFY(joined.size() > joinedBefore);
            QTRY_VERIFY(m_server.requests(ownRights) > before);
        }
        for (const char *path : {businesses, rights})
            m_server.control(u"delay"_s, {{u"path"_s, path}, {u"ms"_s, 0}});
    }

    void theBorderIsDragged()
    {
        arrive();
        const QQuickItem *before = window->find(dashboard);
        const auto masterWidth = [&] { return std::lround(panelNavProvider->masterPaneWidth()); };
        const auto drag = [&](int from, int to) {
            QTest::mousePress(window.get(), Qt::LeftButton, {}, {from, 360});
            for (int step = 1; step <= 10; ++step)
                QTest::mouseMove(window.get(), {from + (to - from) * step / 10, 360});
            QTest::mouseRelease(window.get(), Qt::LeftButton, {}, {to, 360});
        };
        drag(469, 569);
        QCOMPARE(masterWidth(), 561);
        drag(569, 20);
        QCOMPARE(masterWidth(), 310);
        drag(318, 1270);
        QCOMPARE(masterWidth(), 880);

        // Each page has a border of its own.
        panelNavProvider->push(u"SettingScreen"_s);
        drag(469, 419);
        QCOMPARE(masterWidth(), 411);
        panelNavProvider->pop();
        QCOMPARE(masterWidth(), 880);
        QCOMPARE(window->find(dashboard), before);
    }

    // A layout may keep the height that a text had for a width in between.
    void aPageGetsItsNewWidthAtOnce()
    {
        arrive();
        panelNavProvider->push(u"SettingScreen"_s);
        QTRY_VERIFY(window->find(u"Policies"_s));
        const QQuickItem *title = window->find(u"My account"_s)->parentItem();
        QSignalSpy widths(title, &QQuickItem::widthChanged);
        for (const int width : {600, 400, 1000}) {
            window->resize(width, 720);
            QTRY_VERIFY(!widths.isEmpty());
            QCOMPARE(widths.size(), 1);
            widths.clear();
        }
    }

    void steppingBack_data()
    {
        QTest::addColumn<int>("width");
        QTest::addColumn<bool>("byEscape");
        QTest::newRow("wide, Escape") << 1280 << true;
        QTest::newRow("wide, Alt+Left") << 1280 << false;
        QTest::newRow("narrow, Escape") << 400 << true;
        QTest::newRow("narrow, Alt+Left") << 400 << false;
    }

    void steppingBack()
    {
        QFETCH(int, width);
        QFETCH(bool, byEscape);
        arrive();
        window->resize(width, 720);
        const auto stepBack = [&] {
            if (byEscape)
                window->press(Qt::Key_Escape);
            else
                window->press(Qt::Key_Left, Qt::AltModifier);
        };

        panelNavProvider->setRoot(u"RestroTable"_s);
        panelNavProvider->push(u"SettingScreen"_s);
        QTRY_VERIFY(window->find(u"Policies"_s));
        QTRY_COMPARE(bool(window->find(u"Running Orders"_s)), width > 450);
        QVERIFY(!window->find(dashboard));

        stepBack();
        QVERIFY(!window->find(u"Policies"_s));
        QVERIFY(window->find(u"Running Orders"_s));
        stepBack();
        QVERIFY(window->find(dashboard));

        // Nothing is open any more.
        stepBack();
        QCOMPARE(bool(window->find(u"Exit app?"_s)), !byEscape);
        if (byEscape) return;
        window->click(u"Cancel"_s);
        QTRY_VERIFY(!window->find(u"Exit app?"_s));
        QVERIFY(window->find(dashboard));
    }

    void anArrowThatGoesKeepsNoKey()
    {
        arrive();
        panelNavProvider->push(u"SettingScreen"_s);
        QTRY_VERIFY(window->find(u"Policies"_s));
        QVERIFY(window->click(u"Back"_s));
        QVERIFY(!window->find(u"Policies"_s));
        QVERIFY(window->activeFocusItem()->isVisible());
    }

    void escapeTakesOneStepAndLosesNothing()
    {
        arrive();
        panelNavProvider->setRoot(u"RestroTable"_s);
        panelNavProvider->push(u"SettingScreen"_s);
        const Answer sheet = dialogs::childbottomsheet(u"NoInternetSheet"_s);
        window->hold(Qt::Key_Escape);
        QVERIFY(sheet.isGiven());
        QVERIFY(window->find(u"Policies"_s));

        auto typed = std::make_unique<QObject>();
        panelNavProvider->current()->setUnsaved(typed.get(), true);
        window->hold(Qt::Key_Escape);
        QVERIFY(window->click(u"Cancel"_s));
        QTRY_VERIFY(!window->find(u"Cancel"_s) && window->find(u"Policies"_s));
        typed.reset();
        window->hold(Qt::Key_Escape);
        QVERIFY(!window->find(u"Policies"_s));
        QVERIFY(window->find(u"Running Orders"_s));
    }

    void sweepingBack_data()
    {
        QTest::addColumn<int>("width");
        QTest::addColumn<int>("from");
        QTest::addColumn<int>("by");
        QTest::addColumn<bool>("goesBack");
        QTest::newRow("from the edge") << 400 << 10 << 100 << true;
        QTest::newRow("not far enough") << 400 << 10 << 70 << false;
        QTest::newRow("from further inside") << 400 << 30 << 100 << false;
        QTest::newRow("wide window") << 1280 << 10 << 100 << false;
    }

    void sweepingBack()
    {
        QFETCH(int, width);
        QFETCH(int, from);
        QFETCH(int, by);
        arrive();
        window->resize(width, 720);
        panelNavProvider->push(u"SettingScreen"_s);
        QTRY_VERIFY(window->find(u"Policies"_s));

        static QPointingDevice *screen = QTest::createTouchDevice();
        QTest::touchEvent(window.get(), screen).press(0, {from, 300});
        for (int moved = 10; moved <= by; moved += 10) {
            QTest::qWait(40); // slower than what counts as quick
            QTest::touchEvent(window.get(), screen).move(0, {from + moved, 300});
        }
        QTest::touchEvent(window.get(), screen).release(0, {from + by, 300});
        QTEST(!panelNavProvider->canPop(), "goesBack");
    }

    void theRootFollowsTheRights()
    {
        signIn();
        const int shop = 1, restaurant = 2; // of the start data
        grant(m_server, {{shop, {PermissionProvider::Stock}}, {restaurant, {PermissionProvider::Tables}}});
        QVERIFY(beginAgain(true));
        QTRY_VERIFY(isOpen());
        QTRY_VERIFY(liveChannel->isConnected());
        panelNavProvider->push(u"SettingScreen"_s);

        business->setSelectedBusiness(restaurant);
        QTRY_VERIFY(window->find(u"Running Orders"_s));
        QVERIFY(!window->find(dashboard));
        QVERIFY(!panelNavProvider->canGoBack());
        QVERIFY(window->click(u"Back"_s));
        QTRY_VERIFY(window->find(u"Exit app?"_s));
        window->click(u"Cancel"_s);

        grant(m_server, {}); // withdrawn while this device can't be told
        m_server.control(u"drop"_s);
        QTRY_VERIFY(!liveChannel->isConnected());
        liveChannel->initializeSocket();
        QTRY_VERIFY(window->find(u"You Are Not Authorized For This Activity.Please Contact Admin!"_s));
    }

    void whoHasNoBusinessIsAskedForOne_data()
    {
        QTest::addColumn<int>("width");
        QTest::newRow("wide") << 1280;
        QTest::newRow("narrow") << 400;
    }

    void whoHasNoBusinessIsAskedForOne()
    {
        QFETCH(int, width);
        window->resize(width, 720);
        signIn(u"9000000001"_s); // a new account
        QTRY_VERIFY(window->find(u"Start Now"_s));
        window->press(Qt::Key_Escape);
        QVERIFY(window->find(u"Start Now"_s));
        window->press(Qt::Key_Left, Qt::AltModifier);
        QTRY_VERIFY(window->find(u"Exit app?"_s));
        window->click(u"Cancel"_s);
        QTRY_VERIFY(window->find(u"Start Now"_s));
    }
};

QUORVAN_TEST(MainScreenTest)
#include "tst_main_screen.moc"
