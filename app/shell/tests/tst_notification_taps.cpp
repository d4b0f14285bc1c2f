/*
 * Feeds notification payloads straight to the tap handler and compares the names of the pages that
 * are then on the panel stack, so no window is needed. Before each test or data row, init()
 * empties that stack and puts BottomBar back as the root, while the module catalogue is loaded
 * just once at the start. Preferences and the clock are shared by the whole process and there is
 * no cleanup slot, so a test that switches the device type or stops the clock undoes this itself,
 * before its first comparison can end it.
 */
#include "business/permissions/permission_provider.h"
#include "core/clock.h"
#include "core/storage/pref_utils.h"
#include "core/storage/preference_store.h"
#include "dialogs/messages.h"
#include "navigation/panel_navigation_provider.h"
#include "navigation/root_navigator.h"
#include "shell/notifications/notification_service.h"
#include "testing/stand_in_server.h"
#include "testing/testing.h"
#include <QSignalSpy>

using namespace Qt::StringLiterals;

class NotificationTapsTest : public QObject {
    Q_OBJECT

    StandInServer m_server;

    // Names run from the bottom of the stack to its top, so an expected list has to give the page
    // opened first at its start.
    static QStringList openPages()
    {
        QStringList names;
        for (const PanelPage *page : panelNavProvider->stack())
            names += page->name();
        return names;
    }

    // One step per line, so that contains() can search all steps at once and their number follows
    // from the line breaks.
    static QString trail()
    {
        QStringList steps;
        for (const QJsonValue &step : PrefUtils::store().value(u"qr_debug_log"_s).toArray())
            steps += step.toString();
        return steps.join(u'\n');
    }

private Q_SLOTS:
    void initTestCase()
    {
        PrefUtils::set_modules_catalog(uR"({"data": [{"id": 1}]})"_s);
        await(permissionProvider->ensureModuleCatalogLoaded());
    }

    void init()
    {
        panelNavProvider->reset();
        // Needed before each test, as openNothingBeforeTheSignIn() leaves LoginScreen as the root.
        rootNavigator->replaceAll(u"BottomBar"_s);
    }

    void leadToPages_data()
    {
        QTest::addColumn<QString>("payload");
        QTest::addColumn<QString>("page"); // empty: none
        // Puts the route into sub_type and keeps the type: order("home") gives {"type": "order",
        // "sub_type": "home"}.
        const auto order = [](const QString &route) {
            return uR"({"type": "order", "sub_type": "%1"})"_s.arg(route);
        };
        QTest::newRow("kitchen") << order(u"kitchen_order"_s) << u"KitchenDisplayScreen"_s;
        QTest::newRow("tables") << order(u"running_order"_s) << u"RestroTable"_s;
        QTest::newRow("chats") << order(u"home"_s) << u"HomePage"_s;
        QTest::newRow("settings") << order(u"settings"_s) << u"SettingScreen"_s;
        QTest::newRow("a page") << order(u"page"_s) << u"NodataPage"_s;
        // RestroTable is the name of a page, which running_order opens; as a route it leads
        // nowhere.
        QTest::newRow("unknown order") << order(u"RestroTable"_s) << QString();
        QTest::newRow("order of no kind") << uR"({"type": "order"})"_s << QString();
        QTest::newRow("chat") << uR"({"type": "chat", "noti_data": "{}"})"_s << QString();
        QTest::newRow("another kind") << uR"({"type": "settings"})"_s << QString();
        QTest::newRow("no JSON") << u"settings"_s << QString();
        QTest::newRow("empty") << QString() << QString();
    }

    void leadToPages()
    {
        QFETCH(QString, payload);
        QFETCH(QString, page);
        NotificationService::handleNotificationTap(payload);
        // Without the distinction an empty name would become a list holding one empty string,
        // which differs from the empty list of a bare stack.
        QCOMPARE(openPages(), page.isEmpty() ? QStringList() : QStringList(page));
    }

    void openNothingWithoutItsRight()
    {
        PrefUtils::setType(); // a staff device, to which nothing is granted
        // A spy counts only what is emitted after its construction, so it has to stand before the
        // taps.
        const QSignalSpy toasts(&appContainer.read(messages), &Messages::toast);
        for (const QString &route : {u"kitchen_order"_s, u"running_order"_s})
            NotificationService::handleNotificationTap(
                uR"({"type": "order", "sub_type": "%1"})"_s.arg(route));
        // A failing QCOMPARE returns at once, and the tests after this one would then still run as
        // a staff device.
        PrefUtils::clearPrefs();
        QCOMPARE(openPages(), QStringList());
        QCOMPARE(toasts.size(), 2);
    }

    void leaveAnOpenBillAsItIs()
    {
        panelNavProvider->push(u"NewInvoiceTab"_s);
        const QString order = uR"({"type": "order", "sub_type": "kitchen_order"})"_s;
        // The stopped clock puts the taps 60,000 ms apart without waiting. Even so, the second
        // adds no second kitchen page, and the bill stays beneath.
        Clock::stopAt(0);
        NotificationService::handleNotificationTap(order);
        Clock::stopAt(60'000);
        NotificationService::handleNotificationTap(order);
        Clock::run();
        QCOMPARE(openPages(), QStringList({u"NewInvoiceTab"_s, u"KitchenDisplayScreen"_s}));
    }

    void openNothingBeforeTheSignIn()
    {
        rootNavigator->replaceAll(u"LoginScreen"_s);
        // The same payload opens SettingScreen in leadToPages(), so the root page alone makes the
        // difference here.
        NotificationService::handleNotificationTap(uR"({"type": "order", "sub_type": "settings"})"_s);
        QVERIFY(openPages().isEmpty());
    }

    void quickRepliesLeaveAShortTrailWithoutTheirText()
    {
        PrefUtils::setUserId(u"7"_s);
        for (int reply = 0; reply < 12; ++reply)
            NotificationService::sendQuickReplyFromNative(u"ROOM-%1"_s.arg(reply), u"the secret price"_s);
        // join() puts breaks only between steps, so 39 breaks mean 40 steps. The last room,
        // ROOM-11, must be among them: the newest steps are kept.
        QCOMPARE(trail().count(u'\n') + 1, 40);
        QVERIFY(trail().contains(u"encrypted, len="_s) && trail().contains(u"ROOM-11"_s));
        QVERIFY(!trail().contains(u"secret"_s));
    }
};

QUORVAN_TEST(NotificationTapsTest)
#include "tst_notification_taps.moc"
