#pragma once
#include "core/countdown.h"
#include <QCoroTask>

// What is typed into the sign-in page, and what its buttons do with it.
class LoginState : public QObject {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(QString mobileController MEMBER m_mobileController NOTIFY changed) // without the dial code
    Q_PROPERTY(QString otpController MEMBER m_otpController NOTIFY changed)
    Q_PROPERTY(bool isOtpSent MEMBER m_isOtpSent NOTIFY changed) // the form asks for the one-time password
    Q_PROPERTY(bool termsAccepted MEMBER m_termsAccepted NOTIFY changed)
    Q_PROPERTY(bool isBusy READ isBusy NOTIFY changed)
    Q_PROPERTY(int secondsToResend READ secondsToResend NOTIFY secondsToResendChanged)
    // The key of a text. Empty: the user has logged out himself.
    Q_PROPERTY(QString reasonOfLogout READ reasonOfLogout CONSTANT)
public:
    explicit LoginState(QObject *parent = nullptr);

    Q_INVOKABLE void submit() { goOn(); }
    Q_INVOKABLE void resend() { sendAgain(); }
    Q_INVOKABLE void changeNumber();

    bool isBusy() const { return m_isBusy; }
    int secondsToResend() const { return m_untilResend.secondsLeft(); }
    static QString reasonOfLogout();

Q_SIGNALS:
    void changed();
    void secondsToResendChanged();
    void waitsForInput(); // the terms, the phone number or the code, whichever is missing now

private:
    QCoro::Task<void> goOn();
    QCoro::Task<void> send(); // for a code, then the code
    QCoro::Task<void> sendAgain();
    void changeisloginset(); // between phone number and one-time password

    QString m_mobileController;
    QString m_otpController;
    bool m_isOtpSent = false;
    bool m_termsAccepted = false;
    int m_isBusy = 0;
    Countdown m_untilResend;
};
