/*
 * Lists the requests and live events that concern the account, its devices and its settings, each
 * with a step that prepares the app and mostly a second one that provokes the exchange. The list
 * goes to tell() and is played by tryOut(), both inherited from OddReplies. Some rows end the
 * session and shrink the window, so init() restores the size, signs in if need be and waits for
 * rest before each row. Steps for signing in and out do nothing to a session that is already in
 * the wanted state, so they can be repeated freely.
 */
#include "account/auth_provider.h"
#include "account/coin_history.h"
#include "business/common_provider.h"
#include "business/permissions/permission_provider.h"
#include "catalogue/codes/sku.h"
#include "core/storage/pref_utils.h"
#include "devices/linked_device_list.h"
#include "devices/rights/permission_page_state.h"
#include "health/tests/busy_server.h"
#include "onboarding/support/support.h"
#include "scanner/remote_scan.h"
#include "server/live/chat_user_list_provider.h"
#include "server/live/deleted_statuses.h"
#include "shell/tests/odd_replies.h"
#include "testing/sign_in.h"

using namespace Qt::StringLiterals;

// What the account, its devices and its settings are told, in an odd way.
class OddAccountTest : public OddReplies {
    Q_OBJECT

    void beSignedOut()
    {
        if (Session::isOpen()) endSession();
        m_window->resize(1280, 400); // too low for the slides, which never rest
    }
    void beSignedIn()
    {
        // A failed sign-in marks the test as failed, but QVERIFY returns from this helper only,
        // and its caller runs on.
        if (!Session::isOpen()) QVERIFY(signIn());
    }

    // Returns a step for later instead of emitting now. The event and its payload are captured by
    // value because the arguments are gone by the time the step runs.
    std::function<void()> emitted(const QString &event, const QJsonObject &payload)
    {
        return [=, this] {
            // The server can reach the app only over an open live connection, and a sign-in just
            // before may still be setting it up; hence up to 20 seconds.
            QVERIFY(QTest::qWaitFor([] { return liveChannel->isConnected(); }, 20'000));
            m_server.control("emit", {{"event", event}, {"payload", payload}});
            // Nothing here reports that the event has arrived, so the app is given time to take it
            // in.
            letTimePass();
        };
    }
    // Closes the live connection and sets it up anew, which is what provokes the get_referralcode,
    // joinself and check_login rows. The stored referral code is emptied beforehand, so the new
    // connection starts without one.
    void reconnect()
    {
        PrefUtils::setreferralcode({});
        liveChannel->socket()->close();
        liveChannel->initializeSocket();
    }

public:
    OddAccountTest() : OddReplies(Account) {}

private Q_SLOTS:
    void initTestCase() { arrive(); }
    void init()
    {
        // The size comes first, since beSignedOut() leaves a window only 400 high and the pages
        // should be laid out at full height before comesToRest() looks at them.
        m_window->resize(1280, 1000);
        beSignedIn();
        QVERIFY(comesToRest());
    }
    void cleanup() { closeAll(); }

    // Qt calls this after initTestCase() but before the first init(). What stands outside a
    // lambda, such as the device ID in the permission_update payload, is therefore read once, now;
    // what stands inside is read when its row runs.
    void anOddReplyDoesNoHarm_data()
    {
        // page() and sheet() only make a step; nothing opens until that step is called, as the
        // trailing parentheses in rights do.
        const auto settings = page("CommonSetting"), invoice = page("InvoiceSetup");
        const QString number = u"9876543210"_s;
        // PermissionPage takes a device as its argument, so the list is awaited first. With an
        // empty list value(0) supplies a default device instead of reading out of bounds.
        const auto rights = [] {
            await(linkedDeviceList->getlinkeddevice());
            const auto &devices = linkedDeviceList->rows();
            page("PermissionPage", {{"device", QVariant::fromValue(devices.value(0))}})();
        };
        // An entry names the exchange, then gives the preparing step and the provoking one. Where
        // the last is left out, as for common/link_device, the first has to do both.
        tell({
            {"M POST user/update_profile", page("ProfileTab"),
             [] { authProvider->profile()->registeraccount(); }},
            {"M POST user/check_user_exist", page("PartyListScreen"),
             [] { liveChannel->checkUserExist(u"9123456780"_s); }},
            {"J POST notification/update_fcm", [] {},
             [this] {
                 // The token is sent in the course of a sign-in, and beSignedIn() does nothing
                 // while a session is open, so that one has to end first.
                 beSignedOut();
                 beSignedIn();
             }},
            {"M POST setting/force_updates", [] {}, [] { authProvider->forceUpdate()->Getforceupdate(); }},
            {"M POST common/statelistlist", page("InvoicePersonDetails"),
             [] { authProvider->states()->Statelistlist(); }},
            {"M POST common/submitfeedback", page("FeedBackScreen"),
             [] { authProvider->feedback()->Submitreview(u"Good"_s, u"4.5"_s); }},
            {"J GET common/get_coin_history", page("ShareandInvite"),
             [] { coinHistory->getcoin_history(false); }},
            {"J GET support/topics", sheet("SupportTicket"), [] { support->SupportTopicList(); }},
            {"J POST support/ticket", sheet("SupportTicket"),
             [] { support->SupportTicket(1, support->topics()->rows().value(0), u"Help"_s); }},

            {"J GET pos_settings", settings, [=, this] { reopen(settings); }},
            {"J PUT pos_settings/bulk", settings,
             [] { tillSettings->posSettings()->pos_settingsupdate(1, tillSettings->posSettings()->rows()); }},
            {"J GET invoice-settings", invoice, [=, this] { reopen(invoice); }},
            {"J POST invoice-settings/upsert", invoice,
             [] {
                 // Sends back the settings already held, so a save that goes through changes
                 // nothing for later rows.
                 tillSettings->invoiceSettings()->invoiceSettings(1, tillSettings->invoiceSettings()->data());
             }},
            {"J GET setting/modules-with-submodules/1", page("PosMoreScreen"),
             [] { permissionProvider->getModuleswithSubmodules(); }},
            {"J GET permission/{device id}", page("PosMoreScreen"),
             [] { permissionProvider->getSinglepermission(PrefUtils::getdeviceId()); }},
            {"J POST permission/upsert", rights,
             [this] { QVERIFY(m_window->click(u"Update Permissions"_s)); }},
            {"J GET common/link_device", page("LinkedDevices")},
            {"M POST common/link_log_out", page("LinkedDevices"),
             [] { linkedDeviceList->link_log_out({linkedDeviceList->rows().value(0).id}); }},
            {"J GET server/health",
             [this] {
                 // Arranged before the page opens, so that its first request already meets the
                 // busyServer() body. The answer holds for 100 requests, enough for a page that
                 // asks repeatedly.
                 m_server.control(
                     "fail",
                     {{"path", "server/health"}, {"status", 200}, {"body", busyServer()}, {"times", 100}});
                 page("ServerHealth")();
             }},

            {"theme_change", [] {},
             emitted("theme_change", {{"data", QJsonObject{{"id", 1},
                                                           {"title", "Blue"},
                                                           {"app_color", "#336FBF"},
                                                           {"status", true},
                                                           {"banner_image", "a.png"}}}})},
            {"permission_update", [] {},
             emitted("permission_update", {{"device_id", PrefUtils::getdeviceId()}})},
            {"prodoct_scan", [] {},
             emitted("prodoct_scan", {{"socket_id", "s"}, {"request_id", "r"}, {"user_id", 1}})},
            {"prodoct_scan_result", [] {},
             emitted("prodoct_scan_result", {{"request_id", "r"}, {"barcode", "8901"}})},
            {"verify_success", [] {}, emitted("verify_success", {{"msg", "Linked"}})},
            {"qr_error", [] {}, emitted("qr_error", {{"msg", "Too old"}})},
            {"pos_update", [] {},
             emitted("pos_update", {{"action", "invoice_update"},
                                    {"businessid", "1"},
                                    {"order_id", "ORD-000002"},
                                    {"status", "1"},
                                    {"device_session_id", "x"},
                                    {"user_id", "1"}})},
            {"sku:generate", [] {}, [] { generateSku(); }},
            {"open_prodoct_scan", page("NewInvoiceTab"), [] { remoteScan->open(1); }},
            {"status:deleted_sync", [] {}, [] { syncDeletedStatuses(); }},
            {"get_referralcode", [] {}, [this] { reconnect(); }},
            {"joinself", [] {}, [this] { reconnect(); }},
            {"check_login", [] {}, [this] { reconnect(); }},

            {"J GET setting/login_screen_img", [this] { beSignedOut(); },
             [] { authProvider->login_screen_img(); }},
            {"M POST auth/sendotp", [this] { beSignedOut(); },
             [=, this] {
                 // Repeated although the preparing step did it, so that the request starts from a
                 // closed session even when the step is run by itself.
                 beSignedOut();
                 authProvider->login(AuthProvider::Login, number);
             }},
            {"M POST auth/verifyotp", [this] { beSignedOut(); },
             [=, this] {
                 beSignedOut();
                 authProvider->submitphoneloginotp(number, u"123456"_s);
             }},
            {"J GET user/log_out", [this] { beSignedOut(); },
             [this] {
                 // The preparing step has closed the session, and logout() needs one to end.
                 beSignedIn();
                 authProvider->logout();
             }},
        });
    }
    void anOddReplyDoesNoHarm() { tryOut(); }
};

QUORVAN_TEST(OddAccountTest)
#include "tst_odd_account.moc"
