#include "business/add_busines_provider.h"
#include "business/permissions/permission_provider.h"
#include "core/deployment.h"
#include "core/storage/data_folder.h"
#include "core/storage/preference_store.h"
#include "core/translation_provider.h"
#include "core/translation_service.h"
#include "navigation/panel_navigation_provider.h"
#include "platform/platform_services.h"
#include "testing/sign_in.h"
#include "testing/staff_device.h"
#include "testing/test_window.h"

using namespace Qt::StringLiterals;

static const QString sendOtp = u"auth/sendotp"_s;
static constexpr int restaurant = 2;

class Launcher : public NativeChannel {
public:
    QCoro::Task<QJsonValue> invokeMethod(QString, QJsonValue arguments) override
    {
        labels.clear();
        for (const QJsonValue shortcut : arguments[u"shortcuts"].toArray())
            labels += shortcut[u"label"].toString();
        co_return {};
    }

    QStringList labels;
};

// From the home to the user's account, in the real main screen.
class AccountSettingsTest : public QObject {
    Q_OBJECT
    StandInServer server;
    std::optional<TestWindow> window;

    [[nodiscard]] bool deleteAccount() { return window->click("Delete Account") && window->click("Delete"); }

private Q_SLOTS:
    void init()
    {
        QTest::failOnWarning(QRegularExpression(u"\\.qml"_s));
        server.control(u"reset"_s);
        Deployment::use({{"operatorIds", "1"}});
        window.emplace();
        QVERIFY(signIn());
        QTRY_VERIFY(window->find("Quick Actions") && !window->find("Setting up your account"));
        QVERIFY(window->click("My account"));
    }

    void cleanup()
    {
        endSession();
        translationProvider->changeLanguage(u"en"_s);
        platformServices().nativeChannel.reset();
        window.reset();
    }

    void eachEntryOpensItsPage()
    {
        const std::pair<QString, QString> entries[] = {
            {"Edit profile", "ProfileTab"},       {"Policies", "AccountPolicy"},
            {"Share & Invite", "ShareandInvite"}, {"Linked Devices", "LinkedDevices"},
            {"Feedback", "FeedBackScreen"},       {"Server Health", "ServerHealth"},
            {"Settings", "SettingsAccount"},
        };
        for (const auto &[entry, page] : entries) {
            while (panelNavProvider->current()->name() != "SettingScreen"_L1)
                panelNavProvider->pop();
            QVERIFY(window->click(entry));
            QTRY_COMPARE(panelNavProvider->current()->name(), page);
        }
        QVERIFY(window->click("Storage"));
        QTRY_COMPARE(panelNavProvider->current()->name(), u"ManageStorageScreen"_s);
    }

    void anAcceptedDeletionSignsOutAndSaysWhatIsLeft()
    {
        QVERIFY(window->click("Delete Account"));
        QTRY_VERIFY(window->find("Delete"));
        window->press(Qt::Key_Escape);
        QTRY_VERIFY(!window->find("Delete"));

        QVERIFY(deleteAccount());
        QTRY_VERIFY(window->find("This device is logged out"));
        QVERIFY(window->find(qsTr(u"accountstillexists"_s)) && window->find("Send OTP"));
        QVERIFY(!Session::isOpen() && PrefUtils::getMobile().isEmpty());
        QCOMPARE(server.requests(sendOtp), 1);
    }

    void aFailedDeletionLeavesAWorkingTill_data()
    {
        QTest::addColumn<QJsonObject>("failure");
        QTest::addColumn<QString>("told");
        const QJsonObject refusal{{"status", false}, {"message", "Not today"}};
        QTest::newRow("refused") << QJsonObject{{"status", 200}, {"body", refusal}} << "Not today";
        QTest::newRow("unanswered") << QJsonObject{{"status", 0}} << "No response from server";
    }

    void aFailedDeletionLeavesAWorkingTill()
    {
        QFETCH(QJsonObject, failure);
        QFETCH(QString, told);
        failure[u"path"] = sendOtp;
        server.control(u"fail"_s, failure);
        QVERIFY(deleteAccount());
        QTRY_VERIFY(window->find(told));

        QVERIFY(!window->find("This device is logged out"));
        QVERIFY(await(business->businessList()->load()));
        QVERIFY(window->click("More"));
        QTRY_VERIFY(window->find(qsTr(u"saleinvoice"_s)));
    }

    void theLanguageIsKeptAndReachesTheLauncher()
    {
        auto *launcher = new Launcher;
        platformServices().nativeChannel.reset(launcher);
        QVERIFY(window->click("Settings") && window->click("App language") && window->click("English"));
        QVERIFY(launcher->labels.isEmpty());

        QVERIFY(window->click(u"हिन्दी"_s));
        QTRY_VERIFY(window->find(u"भाषा चुनें"_s) && window->find(u"ऐप की भाषा"_s));
        QVERIFY(launcher->labels.contains(u"खाता बही"_s));
        const QString file = DataFolder::path() + u"/preferences.json"_s;
        QTRY_COMPARE(PreferenceStore(file).value(u"changelanguage"_s).toString(), u"hi"_s);
    }

    void theLanguageThatOutlastsALogoutIsKeptAgain()
    {
        translationProvider->changeLanguage(u"hi"_s);
        endSession();
        QVERIFY(signIn());
        QTRY_COMPARE(PrefUtils::getlanguage(), u"hi"_s);
    }

    void aDeviceWithoutRightsReachesItsSettings()
    {
        const QString refusal = qsTr("notauthorized");
        grant(server, {});
        QVERIFY(beginAgain(true));
        QTRY_VERIFY(window->find(refusal) && !window->find("Setting up your account"));
        window->resize(400, 720);
        QVERIFY(window->click("My account") && window->click("Settings"));
        for (const char *shown : {"App language", "Policies"}) {
            QTRY_VERIFY(window->find(shown));
            window->press(Qt::Key_Escape);
            QTRY_VERIFY(!window->find(shown));
        }
        QVERIFY(window->find(refusal));
    }

    void aDeviceWithOneScreenReachesItsSettings_data()
    {
        QTest::addColumn<int>("right");
        QTest::addColumn<QString>("screen");
        QTest::addColumn<int>("width");
        QTest::newRow("tables") << int(PermissionProvider::Tables) << "Running Orders" << 400;
        QTest::newRow("kitchen") << int(PermissionProvider::KitchenDisplay) << "Nothing to cook" << 1280;
    }

    void aDeviceWithOneScreenReachesItsSettings()
    {
        QFETCH(int, right);
        QFETCH(QString, screen);
        QFETCH(int, width);
        window->resize(width, 720);
        grant(server, {{restaurant, {right}}});
        QVERIFY(beginAgain(true));
        QTRY_VERIFY(window->find(screen) && !window->find("Setting up your account"));
        const bool leadsOut = width > 400; // to "Exit app?"
        QCOMPARE(window->find("Back") != nullptr, leadsOut);

        QVERIFY(window->click("My account") && window->click("Settings"));
        for (const char *shown : {"App language", "Policies"}) {
            QTRY_VERIFY(window->find(shown));
            QVERIFY(window->click("Back"));
            QTRY_VERIFY(!window->find(shown));
        }
        QTRY_VERIFY(window->find(screen) && (window->find("Back") != nullptr) == leadsOut);
    }
};

QUORVAN_TEST(AccountSettingsTest)
#include "tst_account_settings.moc"
