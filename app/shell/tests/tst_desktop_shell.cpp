#include "business/business_part.h"
#include "core/assets.h"
#include "core/provider.h"
#include "core/translation_provider.h"
#include "core/unfinished_work.h"
#include "dialogs/dialogs.h"
#include "navigation/root_navigator.h"
#include "platform/platform_services.h"
#include "shell/desktop_shell.h"
#include "shell/main_screen/bottom_bar_state.h"
#include "shell/notifications/desktop_notifier.h"
#include "testing/test_window.h"
#include "testing/testing.h"
#include <QSignalSpy>

using namespace Qt::StringLiterals;

class FakeWindow : public WindowControl {
public:
    bool isPreventClose() const override { return preventClose; }
    void setPreventClose(bool prevent) override { preventClose = prevent; }
    void show() override { visible = true; }
    void hide() override { visible = false; }
    void focus() override { focused = true; }
    void destroy() override { destroyed = true; }

    bool preventClose = false;
    bool visible = true;
    bool focused = false;
    bool destroyed = false;
};

class FakeTray : public SystemTray {
public:
    bool isShown() const override { return shown; }
    void setIcon(const QIcon &icon) override { hasIcon = !icon.isNull(); }
    void setToolTip(const QString &) override {}
    void setMenu(const QList<MenuItem> &items) override { menu = items; }
    void popUpMenu() override {}

    bool shown = true;
    bool hasIcon = false;
    QList<MenuItem> menu;
};

class FakeNotifications : public Notifications {
public:
    bool initialise(const Identity &) override { return true; }
    void show(const QString &, const QString &, const QString &) override {}
};

class DesktopShellTest : public QObject {
    Q_OBJECT

    FakeWindow *window = nullptr;
    FakeTray *tray = nullptr;

private Q_SLOTS:
    void init()
    {
        appContainer.clear();
        platformServices().windowControl.reset(window = new FakeWindow);
        platformServices().systemTray.reset(tray = new FakeTray);
        platformServices().notifications = std::make_unique<FakeNotifications>();
        DesktopShell::instance().init();
        DesktopNotifier::instance().init();
    }

    void theIconNeedsNoLibraryOfOtherPictures()
    {
        QFile icon(Assets::path(u"app_icon.ico"_s));
        QVERIFY(icon.open(QFile::ReadOnly));
        QVERIFY(!icon.readAll().contains("\x89PNG")); // which makes Qt load every one at each start
    }

    void closingHidesOnlyWhileTheTrayIconIsShown()
    {
        QVERIFY(window->preventClose && tray->hasIcon);
        Q_EMIT window->closeRequested();
        QVERIFY(!window->visible && !window->destroyed);

        Q_EMIT tray->iconPressed();
        QVERIFY(window->visible && window->focused);

        tray->shown = false; // the panel with the tray has gone since
        Q_EMIT window->closeRequested();
        QVERIFY(window->destroyed && !window->preventClose);
    }

    void theExitSheetEndsTheProgram()
    {
        TestWindow screen;
        BottomBarState::showExitSheet();
        QTRY_VERIFY(screen.find(u"Exit app?"_s));
        QVERIFY(!window->destroyed);
        QVERIFY(screen.click(u"Exit"_s));
        QTRY_VERIFY(window->destroyed);
    }

    void withoutATrayClosingEndsTheProgram()
    {
        appContainer.clear();
        platformServices().systemTray.reset();
        DesktopShell::instance().init();
        Q_EMIT window->closeRequested();
        QVERIFY(window->destroyed);
    }

    void withoutATrayClosingAsksAboutUnsavedInput_data()
    {
        QTest::addColumn<bool>("isInPage");
        QTest::newRow("in a page") << true;
        QTest::newRow("that outlives its page") << false;
    }

    void withoutATrayClosingAsksAboutUnsavedInput()
    {
        struct Orders final : BusinessPart {
            void clear() override {}
            bool holdsUnsavedInput() const override { return true; }
        };
        QFETCH(bool, isInPage);
        const auto orders = isInPage ? nullptr : std::make_unique<Orders>();
        tray->shown = false;
        TestWindow screen;
        rootNavigator->push(u"NodataPage"_s);
        rootNavigator->current()->setUnsaved(this, isInPage);
        Q_EMIT window->closeRequested();
        Q_EMIT window->closeRequested();
        QTRY_COMPARE(openDialogs->sheets()->rowCount(), 1);
        screen.press(Qt::Key_Return); // the question suggests to stay
        QTRY_COMPARE(openDialogs->sheets()->rowCount(), 0);
        QVERIFY(!window->destroyed);

        Q_EMIT window->closeRequested();
        QVERIFY(screen.click(u"Exit"_s));
        QTRY_VERIFY(window->destroyed);
        rootNavigator->reset();
    }

    void closingTheUpdatePageEndsTheProgram()
    {
        TestWindow screen;
        rootNavigator->push(u"ForceUpdateScreen"_s);
        Q_EMIT window->closeRequested();
        QVERIFY(window->destroyed);
        rootNavigator->reset();
    }

    void itGivesWayToANewerVersionUnlessSomethingWouldBeLost_data()
    {
        QTest::addColumn<bool>("isUnderWay");
        QTest::addColumn<QString>("press");
        QTest::addColumn<bool>("gives");
        QTest::newRow("idle") << false << QString() << true;
        QTest::newRow("yes") << true << u"Open the new version"_s << true;
        QTest::newRow("no") << true << u"Cancel"_s << false;
    }

    void itGivesWayToANewerVersionUnlessSomethingWouldBeLost()
    {
        QFETCH(bool, isUnderWay);
        QFETCH(QString, press);
        QFETCH(bool, gives);
        window->visible = false;
        TestWindow screen;
        std::optional<UnfinishedWork::UnderWay> print;
        if (isUnderWay) print.emplace();
        // Whoever loses patience starts it once more.
        QObject newer, another;
        QCoro::Task<bool> once = DesktopShell::instance().giveWay(&newer);
        QCoro::Task<bool> again = DesktopShell::instance().giveWay(&another);
        if (isUnderWay) {
            QTRY_COMPARE(openDialogs->sheets()->rowCount(), 1);
            QVERIFY(window->visible && !window->destroyed);
            QVERIFY(screen.click(press));
        }
        QCOMPARE(await(once), gives);
        QCOMPARE(await(again), gives);
        QCOMPARE(window->destroyed, gives);
    }

    void theQuestionGoesWithTheNewerVersion()
    {
        TestWindow screen;
        const UnfinishedWork::UnderWay print;
        auto newer = std::make_unique<QObject>();
        QCoro::Task<bool> givesWay = DesktopShell::instance().giveWay(newer.get());
        QTRY_COMPARE(openDialogs->sheets()->rowCount(), 1);
        newer.reset(); // it has crashed
        QVERIFY(!await(givesWay));
        QCOMPARE(openDialogs->sheets()->rowCount(), 0);
        QVERIFY(!window->destroyed);
    }

    void theTrayMenuOpensAndExits()
    {
        window->visible = false;
        Q_EMIT tray->menuItemClicked(tray->menu.first().key);
        QVERIFY(window->visible && !window->destroyed);
        Q_EMIT tray->menuItemClicked(tray->menu.last().key);
        QVERIFY(window->destroyed);
    }

    void theTrayMenuSpeaksTheUsersLanguage()
    {
        QCOMPARE(tray->menu.first().label, u"Open Quorvan"_s);
        translationProvider->changeLanguage(u"hi"_s);
        const auto back = qScopeGuard([] { translationProvider->changeLanguage(u"en"_s); });
        QCOMPARE(tray->menu.first().label, u"Quorvan खोलें"_s);
        QCOMPARE(tray->menu.last().label, u"बाहर निकलें"_s);
    }

    void theTrayMenuAsksBeforeItLosesAnything()
    {
        TestWindow screen;
        rootNavigator->push(u"NodataPage"_s);
        rootNavigator->current()->setUnsaved(this, true);
        window->visible = false;
        Q_EMIT tray->menuItemClicked(tray->menu.last().key);
        QTRY_VERIFY(screen.find(u"What you have not saved will be lost."_s));
        QVERIFY(window->visible && !window->destroyed);
        rootNavigator->reset();
    }

    void aClickedNotificationShowsTheWindowAndTellsItsPayload()
    {
        window->visible = false;
        const QSignalSpy payloads(&DesktopNotifier::instance(), &DesktopNotifier::selectNotificationStream);
        Q_EMIT platformServices().notifications->clicked(u"{\"type\":\"order\"}"_s);
        QVERIFY(window->visible);
        QCOMPARE(payloads.size(), 1);
        QCOMPARE(payloads.first().first().toString(), u"{\"type\":\"order\"}"_s);
    }
};

QUORVAN_TEST(DesktopShellTest)
#include "tst_desktop_shell.moc"
