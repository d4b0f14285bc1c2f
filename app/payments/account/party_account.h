#pragma once
#include "bills/party_bills.h"
#include "payments/account/ledger.h"
#include "payments/account/payment_history.h"

// How the selected business stands with one party: ledger, bills and payments. Each is loaded when asked for,
// and has a state of its own.
class PartyAccount : public QObject {
    Q_OBJECT
    QML_ELEMENT
    QML_UNCREATABLE("Payments.accountOf() has them")
    Q_PROPERTY(ListLoader *ledger READ ledger CONSTANT)
    Q_PROPERTY(PartyBills *bills READ bills CONSTANT)
    Q_PROPERTY(ListLoader *history READ history CONSTANT)
public:
    explicit PartyAccount(int party);

    Ledger *ledger() { return &m_ledger; }
    PartyBills *bills() const;
    PaymentHistory *history() { return &m_history; }

    QCoro::Task<bool> getLedger() { return m_ledger.load(); }
    QCoro::Task<bool> getpaymentlist() { return m_history.load(); } // anew; the history's loadMore() goes on

    Q_INVOKABLE void refresh();                     // all of it, in four requests
    void refresh(const QList<BillType> &billTypes); // of the bills only these

    // Its bills or payments have changed. They are read for a page that is seen; a covered one reads them
    // once when it is seen again.
    void follow(const QList<BillType> &billTypes);
    void setSeen(const QObject *page, bool isSeen); // one page may go after the next has come

private:
    const int m_party;
    Ledger m_ledger;
    PaymentHistory m_history;
    const QObject *m_seenOn = nullptr;
    bool m_isOutdated = false;
};
