#include "navigation/panel_navigation_provider.h"
#include "navigation/root_navigator.h"
#include "platform/platform_services.h"
#include "shell/start_up.h"
#include "testing/testing.h"
#include <QQuickView>

using namespace Qt::StringLiterals;

class FakeNotifications : public Notifications {
public:
    bool initialise(const Identity &) override { return true; }
    void show(const QString &, const QString &, const QString &) override {}
};

class TappedNotificationTest : public QObject {
    Q_OBJECT
private Q_SLOTS:
    void opensItsPageInTheRunningProgram()
    {
        platformServices() = {};
        platformServices().notifications = std::make_unique<FakeNotifications>();
        QQuickView view;
        startUp(&view);
        QTRY_VERIFY(rootNavigator->current());
        rootNavigator->replaceAll(u"BottomBar"_s);

        Q_EMIT platformServices().notifications->clicked(uR"({"type": "order", "sub_type": "settings"})"_s);
        QVERIFY(panelNavProvider->current());
        QCOMPARE(panelNavProvider->current()->name(), u"SettingScreen"_s);
    }
};

QUORVAN_TEST(TappedNotificationTest)
#include "tst_tapped_notification.moc"
