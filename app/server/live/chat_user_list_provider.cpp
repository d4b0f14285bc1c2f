#include "server/live/chat_user_list_provider.h"
#include "core/pref_utils.h"
#include "dialogs/dialogs.h"
#include "platform/platform_services.h"
#include "server/api.h"
#include "server/live/live_events.h"
#include "server/live/live_server.h"
#include "server/session.h"
#include <QGuiApplication>

using namespace Qt::StringLiterals;

static std::optional<SocketIoClient::Destination> serverOfTheSession()
{
    const QString token = PrefUtils::getToken();
    return token.isEmpty() ? std::nullopt : std::optional(liveServer(token));
}

static QCoro::Task<void> updatedcm(QString deviceId)
{
    co_await Api::request(
        u"update_fcm api"_s, HttpMethod::post, u"notification/update_fcm"_s,
        {{u"device_id"_s, deviceId}, {u"fcm"_s, u""_s}, {u"voiptoken"_s, QJsonValue::Null}});
}

ChatUserListProvider::ChatUserListProvider() : m_socket(serverOfTheSession)
{
    LiveEvents::serve(&m_socket);
    connect(&m_socket, &SocketIoClient::connected, this, &ChatUserListProvider::introduce);
    connect(&m_socket, &SocketIoClient::connected, this, &ChatUserListProvider::changed);
    connect(&m_socket, &SocketIoClient::disconnected, this, &ChatUserListProvider::changed);

    // Whoever looks at the window again, or has a network again, need not wait for the next attempt.
    connect(qGuiApp, &QGuiApplication::applicationStateChanged, this,
            &ChatUserListProvider::initializeSocket);
    if (const auto &connectivity = platformServices().connectivity)
        connect(connectivity.get(), &Connectivity::changed, this, [this](bool online) {
            if (online) initializeSocket();
        });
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

QCoro::Task<void> ChatUserListProvider::introduce()
{
    const QPointer<ChatUserListProvider> self = this;
    const int session = Session::number();
    fetchReferralCode();
    const QJsonValue answer = co_await m_socket.ask(
        u"check_login"_s,
        QJsonObject{{u"id"_s, userId()}, {u"product"_s, u"2"_s}, {u"token"_s, PrefUtils::getToken()}});
    if (!self || session != Session::number()) co_return;
    if (answer[u"status"] == false) endSession();
    if (answer[u"status"] != true) co_return;

    if (answer[u"need_update_fcm"] == true) updatedcm(answer[u"device_id"].toVariant().toString());
    m_socket.ask(u"joinself"_s, QJsonObject{{u"id"_s, userId()},
                                            {u"clientType"_s, u"app"_s},
                                            {u"deviceId"_s, deviceId()},
                                            {u"isPrimary"_s, PrefUtils::getType()}});
}

QCoro::Task<void> ChatUserListProvider::fetchReferralCode()
{
    if (!referralCode().isEmpty()) co_return;
    const QPointer<ChatUserListProvider> self = this;
    const int session = Session::number();
    const QJsonValue answer = co_await m_socket.ask(u"get_referralcode"_s, QJsonObject{{u"id"_s, userId()}});
    const QString code = answer[u"referral_code"].toVariant().toString();
    if (!self || session != Session::number() || answer[u"status"] != true || code.trimmed().isEmpty())
        co_return;
    PrefUtils::setreferralcode(code);
    Q_EMIT changed();
}

QCoro::Task<std::optional<ChatUser>> ChatUserListProvider::checkUserExist(QString mobile)
{
    const Loading loading = dialogs::showLoading();
    const Reply reply = co_await Api::formdatarequest(u"check user exist api"_s, HttpMethod::post,
                                                      u"user/check_user_exist"_s, {{"mobile_no", mobile}});
    co_return reply.succeeded() ? reply.value<ChatUser>("data") : std::nullopt;
}
