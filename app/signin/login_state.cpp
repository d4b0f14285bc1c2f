#include "signin/login_state.h"
#include "account/auth_provider.h"
#include "core/translation_service.h"
#include "dialogs/messages.h"
#include "server/connection.h"
#include "server/raised.h"
#include "server/session.h"

using namespace Qt::StringLiterals;

LoginState::LoginState(QObject *parent) : QObject(parent), m_untilResend(this)
{
    connect(&m_untilResend, &Countdown::changed, this, &LoginState::secondsToResendChanged);
    authProvider->login_screen_img();
}

QString LoginState::reasonOfLogout()
{
    return Session::reasonOfEnd();
}

QCoro::Task<void> LoginState::goOn()
{
    if (m_isBusy) co_return;
    const QPointer<LoginState> self = this;
    co_await send();
    if (self) Q_EMIT waitsForInput();
}

QCoro::Task<void> LoginState::send()
{
    const QPointer<LoginState> self = this;
    const Raised busy(this, &LoginState::m_isBusy, &LoginState::changed);
    const bool isConnected = co_await Connection::CheckUserConnection();
    if (!self) co_return;
    if (!isConnected)
        Util::showSnackBar(qsTr(u"checkinternet"_s));
    else if (!m_termsAccepted)
        Util::showSnackBar(qsTr(u"checkbox"_s));
    else if (m_isOtpSent)
        co_await authProvider->submitphoneloginotp(m_mobileController, m_otpController);
    else if (co_await authProvider->login(AuthProvider::Login, m_mobileController) && self) {
        m_untilResend.start(60);
        changeisloginset();
    }
}

QCoro::Task<void> LoginState::sendAgain()
{
    if (m_isBusy || secondsToResend() > 0) co_return;
    const Raised busy(this, &LoginState::m_isBusy, &LoginState::changed);
    m_untilResend.start(60);
    m_otpController.clear();
    Q_EMIT changed();
    Q_EMIT waitsForInput();
    co_await authProvider->login(AuthProvider::Login, m_mobileController);
}

void LoginState::changeNumber()
{
    m_untilResend.stop();
    changeisloginset();
    Q_EMIT waitsForInput();
}

void LoginState::changeisloginset()
{
    m_isOtpSent = !m_isOtpSent;
    m_otpController.clear();
    Q_EMIT changed();
}
