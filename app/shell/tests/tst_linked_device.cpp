#include "business/add_busines_provider.h"
#include "business/permissions/permission_provider.h"
#include "core/deployment.h"
#include "core/formats.h"
#include "core/smart_ssl_override.h"
#include "core/translation_service.h"
#include "dialogs/dialogs.h"
#include "navigation/panel_navigation_provider.h"
#include "navigation/root_navigator.h"
#include "server/live/chat_user_list_provider.h"
#include "signin/arrival.h"
#include "testing/chosen_file.h"
#include "testing/sign_in.h"
#include "testing/stand_in_server.h"
#include "testing/test_window.h"
#include <QSaveFile>

using namespace Qt::StringLiterals;

#define WAIT_FOR(condition) QTRY_VERIFY_WITH_TIMEOUT(condition, 30'000)

// Two clients at one server. The staff's device is this program once more, started by the owner's test; it
// tells how far it is by files.
class LinkedDeviceTest : public QObject {
    Q_OBJECT

    std::optional<TestWindow> m_window;
    QString m_folder = qEnvironmentVariable("LINK_FOLDER");

    bool shows(const QString &text) { return m_window->find(text); }
    void click(const QString &text) { QVERIFY2(m_window->click(text), qPrintable(text)); }
    bool has(const QString &file) { return QFile::exists(m_folder + u'/' + file); }
    void leave(const QString &name, const QByteArray &content = {})
    {
        QSaveFile file(m_folder + u'/' + name);
        QVERIFY(file.open(QIODevice::WriteOnly) && file.write(content) >= 0 && file.commit());
    }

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
        if (m_folder.isEmpty()) QSKIP("the owner's test runs it");
        Deployment::use({{"serverRoot", qEnvironmentVariable("LINK_SERVER")},
                         {"extraCertificateAuthority", qEnvironmentVariable("LINK_AUTHORITY")}});
        SmartSSLOverride::install();
        Arrival::atLogin();
        rootNavigator->push(u"QrScreen"_s);
        const QrSignIn *code = chatUserListProvider->qrSignIn();
        WAIT_FOR(!code->qrImage().isEmpty());
        leave("code.png", QByteArray::fromBase64(code->qrImage().toLatin1()));

        WAIT_FOR(shows(qsTr("notauthorized")) && chatUserListProvider->isConnected());
        leave("linked");
        WAIT_FOR(shows("More"));
        QCOMPARE(business->id(), 2);
        QCOMPARE(permissionProvider->getEnabledSubModuleIds(business->selectedBusiness()).size(), 2);
        click("More");
        WAIT_FOR(shows(qsTr("businessedit")) && shows(qsTr("Unit")));
        QVERIFY(!shows(qsTr("purchasereports")) && !shows(qsTr("saleinvoice")));
        leave("granted");
        WAIT_FOR(!shows(qsTr("Unit")));
        QVERIFY(shows(qsTr("businessedit")));
        leave("withdrawn");
        WAIT_FOR(!Session::isOpen() && rootNavigator->current()->name() == "LoginScreen");
    }

    void theOwnerLinksADeviceGrantsWithdrawsAndLogsItOut()
    {
        const StandInServer server;
        const QTemporaryDir folder;
        m_folder = folder.path();
        QProcessEnvironment environment = QProcessEnvironment::systemEnvironment();
        environment.insert("LINK_FOLDER", m_folder);
        environment.insert("LINK_SERVER", Deployment::text("serverRoot"));
        environment.insert("LINK_AUTHORITY", Deployment::text("extraCertificateAuthority"));
        QProcess staff;
        staff.setProcessEnvironment(environment);
        staff.setProcessChannelMode(QProcess::ForwardedChannels);
        staff.start(QCoreApplication::applicationFilePath(), {"linked_device", "staff"});

        auto picked = std::make_unique<ChosenFile>();
        picked->file = folder.filePath("code.png");
        platformServices().fileDialogs = std::move(picked);
        QVERIFY(signIn());
        WAIT_FOR(shows("More") && has("code.png"));
        panelNavProvider->push(u"LinkedDevices"_s);
        click("Link a device");
        click(qsTr("uploadfromgallery"));
        const QString name = StringCasingExtension::toTitleCase(QSysInfo::prettyProductName());
        WAIT_FOR(shows(name) && has("linked"));

        click(name);
        click(u"अन्नपूर्णा भोजनालय"_s);
        click("Point of sale");
        QVERIFY(shows("0 of 23 allowed"));
        click("Units");
        click("Edit business");
        click("Update Permissions");
        WAIT_FOR(has("granted") && shows("Permissions saved"));
        click("Units");
        QVERIFY(shows("1 of 23 allowed"));
        click("Update Permissions");
        WAIT_FOR(has("withdrawn") && !openDialogs->waiting());

        m_window->press(Qt::Key_Escape);
        WAIT_FOR(!shows("Update Permissions"));
        m_window->press(Qt::Key_Delete);
        WAIT_FOR(shows("Swipe to log out"));
        m_window->hold(Qt::Key_Right);
        WAIT_FOR(!shows(name) && staff.state() == QProcess::NotRunning);
        QVERIFY(staff.exitStatus() == QProcess::NormalExit && staff.exitCode() == 0);
        QCOMPARE(business->id(), 1);
    }
};

QUORVAN_TEST(LinkedDeviceTest)
#include "tst_linked_device.moc"
