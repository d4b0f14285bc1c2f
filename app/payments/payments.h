#pragma once
#include "core/provider.h"
#include "payments/new_payment.h"
#include <QCoroTask>

class Payments;
inline constexpr Provider<Payments> payments;

// Records payments, one at a time.
class Payments : public QObject {
    Q_OBJECT
    QML_ELEMENT
    QML_SINGLETON
    Q_PROPERTY(bool paymentSaving READ paymentSaving NOTIFY paymentSavingChanged)
public:
    QUORVAN_PROVIDED(Payments, payments)

    // True: it is booked, and the lists follow. Else the user has been told why, unless another one is under
    // way. Where no answer comes, its bills tell whether it is booked; if they don't show it, it is sent
    // again only after a question.
    QCoro::Task<bool> paymentadd(NewPayment payment);
    bool paymentSaving() const { return m_paymentSaving; }
    void forgetUnconfirmed() { m_unconfirmed.clear(); }

Q_SIGNALS:
    void paymentSavingChanged();

private:
    Payments() = default;
    QCoro::Task<bool> record(NewPayment payment);
    void setPaymentSaving(bool saving);

    QList<QList<NewPayment::Share>> m_unconfirmed; // of the payments that may be booked all the same
    bool m_paymentSaving = false;
};
