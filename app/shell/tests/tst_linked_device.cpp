#include "business/add_busines_provider.h"
#include "business/permissions/permission_provider.h"
#include "core/formats/formats.h"
#include "core/translation_service.h"
#include "dialogs/dialogs.h"
#include "navigation/panel_navigation_provider.h"
#include "navigation/root_navigator.h"
#include "server/live/chat_user_list_provider.h"
#include "shell/tests/staff_devices.h"
#include "testing/chosen_file.h"
#include "testing/sign_in.h"
#include "testing/stand_in_server.h"
#include "testing/testing.h"

using namespace Qt::StringLiterals;

#define WAIT_FOR(condition) QTRY_VERIFY_WITH_TIMEOUT(condition, 60'000)

// Two clients at one server. The staff's device tells how far it is by files.
class LinkedDeviceTest : public QObject {
    Q_OBJECT

    std::optional<TestWindow> m_window;

    bool shows(const QString &text) { return m_window->find(text); }
    void click(const QString &text) { QVERIFY2(m_window->click(text), qPrintable(text)); }

private Q_SLOTS:
    void init()
    {
        QTest::failOnWarning(QRegularExpression("\\.qml"));
        m_window.emplace(QSize(1280, 900));
    }
    void cleanup()
    {
        endSession();
        m_window.reset();
    }

    void staff()
    {
        if (!StaffDevices::isOneOfThem()) QSKIP("the owner's test runs it");
        StaffDevices::join();
        StaffDevices::showCode(*m_window, "code.png");

        WAIT_FOR(shows(qsTr("notauthorized")) && liveChannel->isConnected());
        StaffDevices::leave("linked");
        WAIT_FOR(shows("More"));
        QCOMPARE(business->id(), 2);
        QCOMPARE(permissionProvider->getEnabledSubModuleIds(business->selectedBusiness()).size(), 2);
        click("More");
        WAIT_FOR(shows(qsTr("businessedit")) && shows(qsTr("Unit")));
        QVERIFY(!shows(qsTr("purchasereports")) && !shows(qsTr("saleinvoice")));
        StaffDevices::leave("granted");
        WAIT_FOR(!shows(qsTr("Unit")));
        QVERIFY(shows(qsTr("businessedit")));
        StaffDevices::leave("withdrawn");
        WAIT_FOR(!Session::isOpen() && rootNavigator->current()->name() == "LoginScreen");
    }

    void theOwnerLinksADeviceGrantsWithdrawsAndLogsItOut()
    {
        const StandInServer server;
        StaffDevices staff;
        staff.start("linked_device", "staff");

        auto picked = std::make_unique<ChosenFile>();
        picked->file = StaffDevices::path("code.png");
        platformServices().fileDialogs = std::move(picked);
        QVERIFY(signIn());
        WAIT_FOR(shows("More") && StaffDevices::has("code.png"));
        panelNavProvider->push(u"LinkedDevices"_s);
        click("Link a device");
        click(qsTr("uploadfromgallery"));
        const QString name = StringCasingExtension::toTitleCase(QSysInfo::prettyProductName());
        WAIT_FOR(shows(name) && StaffDevices::has("linked"));

        click(name);
        click(u"अन्नपूर्णा भोजनालय"_s);
        click("Point of sale");
        QVERIFY(shows("0 of 23 allowed"));
        click("Unit");
        click("Edit Business");
        click("Update Permissions");
        WAIT_FOR(StaffDevices::has("granted") && shows("Permissions saved"));
        click("Unit");
        QVERIFY(shows("1 of 23 allowed"));
        click("Update Permissions");
        WAIT_FOR(StaffDevices::has("withdrawn") && !openDialogs->waiting());

        m_window->press(Qt::Key_Escape);
        WAIT_FOR(!shows("Update Permissions"));
        m_window->press(Qt::Key_Delete);
        WAIT_FOR(shows("Swipe to log out"));
        m_window->hold(Qt::Key_Right);
        WAIT_FOR(!shows(name) && staff.haveEnded());
        QVERIFY(staff.haveEndedWell());
        QCOMPARE(business->id(), 1);
    }
};

QUORVAN_TEST(LinkedDeviceTest)
#include "tst_linked_device.moc"
