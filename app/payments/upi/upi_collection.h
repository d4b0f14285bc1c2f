#pragma once
#include "bills/bill_head.h"
#include "business/settings/payment_methods.h"
#include "business/settings/upi_ids.h"
#include "core/pages/answer.h"
#include <QCoroTask>

// Asks for money on one bill by UPI. It belongs to the bill's page, not to the sheet that shows it: a payment
// that is under way still counts when the sheet has been closed.
class UpiCollection : public QObject {
    Q_OBJECT
    QML_ELEMENT
    QML_UNCREATABLE("The page of a bill makes it")
    Q_PROPERTY(QString partyName READ partyName CONSTANT)
    Q_PROPERTY(QString contactNumber READ contactNumber CONSTANT)
    Q_PROPERTY(QString amount READ amountText NOTIFY changed)
    Q_PROPERTY(QString upiId MEMBER m_upiId CONSTANT)
    Q_PROPERTY(QString upiLink READ upiLink NOTIFY changed)
public:
    // To the default one of these ids, else to the first.
    UpiCollection(const BillHead &bill, double amount, const QList<UpiListDatum> &ids, QObject *parent);

    QCoro::Task<void> showSheet();
    static bool isAnyShown(); // a customer may be paying
    // After refused(), until the sheet is closed or the payment confirmed once more: what the bill says now.
    bool awaitsBalance() const { return m_payment == Refused && !m_sheet.isGiven(); }
    void askFor(double amount, const BillHead &bill); // nothing: the sheet closes

    QString partyName() const;
    QString contactNumber() const { return m_bill.contactNumber; }
    QString amountText() const;
    QString upiLink() const;

    Q_INVOKABLE void confirm() { confirmAndPrint(PaymentMethodResult::Upi); }
    Q_INVOKABLE void confirmCash() { confirmAndPrint(PaymentMethodResult::Cash); } // where UPI has failed

Q_SIGNALS:
    void confirmed();   // the payment is booked; comes once at most
    void skipped();     // the sheet is closed, and no payment was tried
    void refused();     // the sheet is still open: another till may have collected meanwhile
    void leftInDoubt(); // the sheet is closed after a payment that failed: the balance may be another by now
    void changed();
    void nothingDue();

private:
    QCoro::Task<void> confirmAndPrint(int paymentMode);

    BillHead m_bill;
    double m_amount;
    QString m_upiId;
    enum { NotTried, UnderWay, InDoubt, Refused, Booked } m_payment = NotTried;
    Answer m_sheet;
};
