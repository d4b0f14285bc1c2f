#pragma once
#include "core/countdown.h"
#include <QCoroTask>

// What the sign-in page does with what is typed into it. The numbers themselves are AuthProvider's.
class LoginState : public QObject {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(bool termsAccepted MEMBER m_termsAccepted NOTIFY changed)
    Q_PROPERTY(bool isBusy READ isBusy NOTIFY changed)
    Q_PROPERTY(int secondsToResend READ secondsToResend NOTIFY secondsToResendChanged)
public:
    explicit LoginState(QObject *parent = nullptr);

    Q_INVOKABLE void submit() { goOn(); }
    Q_INVOKABLE void resend() { sendAgain(); }
    Q_INVOKABLE void changeNumber();

    bool isBusy() const { return m_isBusy; }
    int secondsToResend() const { return m_untilResend.secondsLeft(); }

Q_SIGNALS:
    void changed();
    void secondsToResendChanged();
    void waitsForInput(); // the terms, the phone number or the code, whichever is missing now

private:
    QCoro::Task<void> goOn();
    QCoro::Task<void> send(); // for a code, then the code
    QCoro::Task<void> sendAgain();

    bool m_termsAccepted = false;
    int m_isBusy = 0;
    Countdown m_untilResend;
};
