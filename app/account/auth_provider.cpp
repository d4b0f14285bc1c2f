#include "account/auth_provider.h"
#include "account/device_info.h"
#include "core/translation_service.h"
#include "dialogs/dialogs.h"
#include "dialogs/messages.h"
#include "navigation/discard_question.h"
#include "server/api.h"
#include "server/raised.h"
#include "server/session.h"

using namespace Qt::StringLiterals;

QCoro::Task<bool> AuthProvider::login(Origin origin, QString mobile_no, QString country_code)
{
    const QPointer<AuthProvider> self = this;
    const Raised sending(this, &AuthProvider::m_isSendingOtp, &AuthProvider::changed);
    const FormData form{{u"country_code"_s, country_code}, {u"mobile_no"_s, mobile_no}};
    const Reply reply =
        co_await Api::formdatarequest(u"phone login"_s, HttpMethod::post, u"auth/sendotp"_s, form);
    if (!self) co_return false;
    if (!reply.succeeded()) // that the account may be gone would be untrue
        utils::showToast((origin == AccountDelete ? reply.toQuestion() : reply).failure());
    else if (origin == AccountDelete)
        endSession();
    co_return reply.succeeded();
}

QCoro::Task<bool> AuthProvider::submitphoneloginotp(QString mobile_no, QString otp)
{
    const QPointer<AuthProvider> self = this;
    const Raised verifying(this, &AuthProvider::m_isVerifyingOtp, &AuthProvider::changed);
    const FormData form{
        {u"country_code"_s, u"+91"_s},
        {u"mobile_no"_s, mobile_no},
        {u"otp"_s, otp},
        {u"fcm"_s, u"not fcm"_s}, // there is no push service on the desktop
        {u"voip_token"_s, u""_s},
        {u"device_info"_s, DeviceInfo::customDeviceInfo()},
        {u"appversion"_s, DeviceInfo::appVersion()},
        {u"deviceos"_s, DeviceInfo::deviceos()},
        {u"device_id"_s, u"unknown"_s},
    };
    const Reply reply =
        co_await Api::formdatarequest(u"Verify otp"_s, HttpMethod::post, u"auth/verifyotp"_s, form);
    if (!self) co_return false;
    if (!reply.succeeded()) {
        utils::showToast(reply.toQuestion().failure()); // there is nothing that the user could check
        co_return false;
    }

    const bool isSignedIn = Session::begin(Session::SignIn::fromJson(reply.body()[u"results"].toObject()));
    if (!isSignedIn) utils::showToast(qsTr("wentwrong"));
    co_return isSignedIn;
}

QCoro::Task<void> AuthProvider::logoutIfAgreed()
{
    if (co_await dialogs::ask(warningOfLoss(
            {.title = qsTr("logout"), .message = qsTr("logoutquestion"), .iconName = u"logout"_s})))
        logout();
}

QCoro::Task<bool> AuthProvider::logout()
{
    const QPointer<AuthProvider> self = this;
    const Raised loggingOut(this, &AuthProvider::m_isLoggingOut, &AuthProvider::changed);
    const Loading loading = dialogs::showLoading();
    const Reply reply = co_await Api::request(u"Logout Api"_s, HttpMethod::get, u"user/log_out"_s);
    if (!self || reply.outcome() == Reply::Dropped) co_return false;
    // The server may have ended the session before.
    const bool isOut = reply.succeeded("success") || reply.outcome() == Reply::SignedOut;
    if (isOut)
        endSession();
    else
        Util::showSnackBar(reply.failure(qsTr("logoutfailed")));
    co_return isOut;
}

QCoro::Task<bool> AuthProvider::login_screen_img()
{
    const QPointer<AuthProvider> self = this;
    const Reply reply =
        co_await Api::request(u"login_screen_img Api"_s, HttpMethod::get, u"setting/login_screen_img"_s);
    if (!self) co_return false;
    if (reply.succeeded("success"))
        loginImageModel = reply.as<LoginImageModel>();
    else if (reply.outcome() == Reply::Answered)
        utils::showToast(reply.failure());
    co_return reply.succeeded("success");
}
