#pragma once
#include "account/feedback.h"
#include "account/force_update.h"
#include "account/login_image_model.h"
#include "account/profile.h"
#include "account/state_list.h"
#include "core/provider.h"
#include <QCoroTask>

class AuthProvider;
inline constexpr Provider<AuthProvider> authProvider;

// Signs the user in with a phone number and a one-time password, and out again.
class AuthProvider : public QObject {
    Q_OBJECT
    QML_ELEMENT
    QML_SINGLETON
    Q_PROPERTY(bool isSendingOtp READ isSendingOtp NOTIFY changed)
    Q_PROPERTY(bool isVerifyingOtp READ isVerifyingOtp NOTIFY changed)
    Q_PROPERTY(bool isLoggingOut READ isLoggingOut NOTIFY changed)

    Q_PROPERTY(Profile *profile READ profile CONSTANT)
    Q_PROPERTY(Feedback *feedback READ feedback CONSTANT)
    Q_PROPERTY(StateList *states READ states CONSTANT)
    Q_PROPERTY(ForceUpdate *forceUpdate READ forceUpdate CONSTANT)
public:
    QUORVAN_PROVIDED(AuthProvider, authProvider)

    enum Origin { Login, AccountDelete };

    // Has a one-time password sent; true when the server did. With AccountDelete that ends the session.
    QCoro::Task<bool> login(Origin origin, QString mobile_no, QString country_code = QStringLiteral("+91"));
    QCoro::Task<bool> submitphoneloginotp(QString mobile_no, QString otp);
    QCoro::Task<bool> logout();
    QCoro::Task<bool> login_screen_img(); // pictures for the sign-in page

    Q_INVOKABLE void signOut() { logoutIfAgreed(); } // asks first

    std::optional<LoginImageModel> loginImageModel;

    bool isSendingOtp() const { return m_isSendingOtp; }
    bool isVerifyingOtp() const { return m_isVerifyingOtp; }
    bool isLoggingOut() const { return m_isLoggingOut; }

    Profile *profile() { return &m_profile; }
    Feedback *feedback() { return &m_feedback; }
    StateList *states() { return &m_states; }
    ForceUpdate *forceUpdate() { return &m_forceUpdate; }

Q_SIGNALS:
    void changed();

private:
    AuthProvider() = default;
    QCoro::Task<void> logoutIfAgreed();

    int m_isSendingOtp = 0;
    int m_isVerifyingOtp = 0;
    int m_isLoggingOut = 0;
    Profile m_profile;
    Feedback m_feedback;
    StateList m_states;
    ForceUpdate m_forceUpdate;
};
