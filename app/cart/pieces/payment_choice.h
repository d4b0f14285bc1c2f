#pragma once
#include "business/settings/payment_methods.h"
#include "cart/draft/bill_draft.h"

// How a draft is to be paid: the method that is shown is the one that is saved.
class PaymentChoice : public QObject {
    Q_OBJECT
    QML_ELEMENT
    QML_UNCREATABLE("The editor's state makes it.")
    Q_PROPERTY(PaymentMethodResult method READ method NOTIFY changed)
    Q_PROPERTY(QString shownName READ shownName NOTIFY changed)
    Q_PROPERTY(QVariantList methods READ methods NOTIFY changed)
public:
    explicit PaymentChoice(BillDraft *draft);

    PaymentMethodResult method() const; // the chosen one, else the server's first, else cash
    QString shownName() const;          // where it is chosen, and on the button that saves
    QString paymentMode() const;        // its name in lower case
    QVariantList methods() const;

    Q_INVOKABLE void choose(int methodId);

Q_SIGNALS:
    void changed();

private:
    BillDraft *const m_draft;
    int m_methodId = PaymentMethodResult::Cash;
};
