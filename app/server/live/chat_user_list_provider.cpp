#include "server/live/chat_user_list_provider.h"
#include "core/clock.h"
#include "core/storage/pref_utils.h"
#include "core/storage/preference_store.h"
#include "core/theme.h"
#include "core/translation_service.h"
#include "core/unfinished_work.h"
#include "dialogs/dialogs.h"
#include "dialogs/messages.h"
#include "platform/platform_services.h"
#include "server/api.h"
#include "server/live/deleted_statuses.h"
#include "server/live/live_events.h"
#include "server/session.h"
#include "server/urls.h"
#include <QCoroTimer>
#include <QGuiApplication>

static constexpr qint64 timeToConnect = 800;
static constexpr qint64 timeToDoubt = 300;      // calls that are made at once fail one after the other
static constexpr qint64 timeToFinish = 120'000; // any request has; a print dialog may stay open for hours

static const QString loggedOut = QStringLiteral("loggedOut"); // a preference of the account

static std::optional<SocketIoClient::Destination> serverOfTheSession()
{
    if (!Session::isOpen()) return std::nullopt;
    return {{Urls::baseurl(), {{"token", PrefUtils::getToken()}}}};
}

static QCoro::Task<void> updatedcm(QString deviceId)
{
    co_await Api::request("update_fcm api", HttpMethod::postToRead, "notification/update_fcm",
                          {{"device_id", deviceId}, {"fcm", ""}, {"voiptoken", QJsonValue::Null}});
}

// The answer says nothing, but only from then on is this device sure to hear the others. A server that
// keeps it back is not waited for long.
static QCoro::Task<void> joinself(QPointer<ChatUserListProvider> provider, QJsonObject device)
{
    const QString connection = provider->socket()->id();
    co_await provider->socket()->ask("joinself", device, std::chrono::seconds(5));
    if (provider && provider->socket()->id() == connection) Q_EMIT provider->joined();
}

ChatUserListProvider::ChatUserListProvider() : m_socket(serverOfTheSession)
{
    LiveEvents::serve(&m_socket);
    m_socket.setIntroduction([this] { return introduce(); });
    connect(&m_socket, &SocketIoClient::connected, this, &ChatUserListProvider::changed);
    connect(&m_socket, &SocketIoClient::disconnected, this, &ChatUserListProvider::changed);

    // Whoever looks at the window again, or has a network again, need not wait for the next attempt.
    connect(qGuiApp, &QGuiApplication::applicationStateChanged, this,
            &ChatUserListProvider::initializeSocket);
    if (const auto &connectivity = platformServices().connectivity) {
        connect(connectivity.get(), &Connectivity::changed, this, [this](bool online) {
            if (!online) return;
            initializeSocket();
            Clock::after(timeToConnect, [] { syncDeletedStatuses(); });
        });
    }
}

void ChatUserListProvider::initializeSocket()
{
    m_socket.open();
    Q_EMIT changed();
}

QString ChatUserListProvider::userId() const
{
    return PrefUtils::getUserId();
}
QString ChatUserListProvider::deviceId() const
{
    return PrefUtils::getdeviceId();
}
QString ChatUserListProvider::referralCode() const
{
    return PrefUtils::getreferralcode();
}

void ChatUserListProvider::themeupdate(const QJsonObject &payload)
{
    const ThemeModel pushed = reading::value<ThemeModel>(payload);
    if (!pushed.data) return;
    m_themeModel = pushed;
    theme->changeAccent(m_themeModel.data->appColor);
    Q_EMIT changed();
}

// Undefined without an answer, and when the session has ended meanwhile.
QCoro::Task<QJsonValue> ChatUserListProvider::checkLogin()
{
    const QPointer<ChatUserListProvider> self = this;
    const int session = Session::number();
    const QJsonValue answer = co_await m_socket.ask(
        "check_login", QJsonObject{{"id", userId()}, {"product", "2"}, {"token", PrefUtils::getToken()}});
    if (!self || session != Session::number()) co_return QJsonValue::Undefined;
    if (answer["status"] == false) endForgottenSession();
    co_return answer;
}

void ChatUserListProvider::logOut()
{
    if (!Session::isOpen()) return;
    PrefUtils::store().set(loggedOut, true);
    endForgottenSession();
}

bool ChatUserListProvider::isLoggedOut()
{
    return PrefUtils::store().value(loggedOut).toBool();
}

// What is under way, such as a receipt, has its end first. What is unsaved stays in sight until the user has
// seen that it can't be saved any more.
QCoro::Task<void> ChatUserListProvider::endForgottenSession()
{
    const int session = Session::number();
    if (std::exchange(m_forgotten, session) == session) co_return;
    const qint64 end = Clock::now() + timeToFinish;
    while (UnfinishedWork::isUnderWay() && Clock::now() < end)
        co_await QCoro::sleepFor(std::chrono::milliseconds(100));
    if (session == Session::number() && UnfinishedWork::isUnsaved())
        co_await dialogs::ask(
            {.title = qsTr("sessionforgotten"),
             .message = (qsTr("writedownunsaved") + u'\n' + UnfinishedWork::names()).trimmed(),
             .iconName = "logout",
             .confirm = qsTr("signinagain"),
             .isNews = true});
    if (session != Session::number()) co_return;
    isLoggedOut() ? Session::endFromElsewhere() : endSession(QT_TR_NOOP("sessionover"));
}

QCoro::Task<void> ChatUserListProvider::settleDoubt()
{
    if (std::exchange(m_isInDoubt, true)) co_return;
    const QPointer<ChatUserListProvider> self = this;
    const int session = Session::number();
    const Answer allHaveDoubted;
    Clock::after(timeToDoubt, [allHaveDoubted] { allHaveDoubted.give(); });
    co_await allHaveDoubted;
    if (self && session == Session::number()) {
        m_socket.open(); // a new connection asks by itself
        co_await checkLogin();
    }
    if (self) m_isInDoubt = false;
}

QCoro::Task<bool> ChatUserListProvider::introduce()
{
    const QPointer<ChatUserListProvider> self = this;
    const QJsonValue answer = co_await checkLogin();
    if (!self || answer["status"] != true) co_return false;

    if (answer["need_update_fcm"] == true) updatedcm(reading::value<QString>(answer["device_id"]));
    const QJsonObject device{{"id", userId()},
                             {"clientType", "app"},
                             {"deviceId", deviceId()},
                             {"isPrimary", PrefUtils::isStaffDevice()}}; // true on a linked device
    joinself(this, device);
    fetchReferralCode();
    co_return true;
}

QCoro::Task<void> ChatUserListProvider::fetchReferralCode()
{
    if (!referralCode().isEmpty()) co_return;
    const QPointer<ChatUserListProvider> self = this;
    const int session = Session::number();
    const QJsonValue answer = co_await m_socket.ask("get_referralcode", QJsonObject{{"id", userId()}});
    const QString code = reading::value<QString>(answer["referral_code"]);
    if (!self || session != Session::number() || answer["status"] != true || code.trimmed().isEmpty())
        co_return;
    PrefUtils::setreferralcode(code);
    Q_EMIT changed();
}

QCoro::Task<std::optional<ChatUser>> ChatUserListProvider::checkUserExist(QString mobile, Check check)
{
    const Loading loading = check == Check::Modal ? dialogs::showLoading() : Loading();
    const Reply reply = co_await Api::formdatarequest("check user exist api", HttpMethod::postToRead,
                                                      "user/check_user_exist", {{"mobile_no", mobile}});
    const bool isUnknown = reply.outcome() == Reply::Answered && reply.value<bool>("status") == false;
    if (check == Check::Modal && !reply.succeeded() && !isUnknown)
        utils::showWarning(reply.toQuestion().failure());
    co_return reply.succeeded() ? reply.value<ChatUser>("data") : std::nullopt;
}
