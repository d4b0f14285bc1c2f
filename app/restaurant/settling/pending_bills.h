#pragma once
#include "restaurant/live_list.h"
#include "restaurant/settling/settlement_bill.h"

// The requested table bills of which something is due. They come page by page, and only when asked for.
class PendingBills : public QUORVAN_LIST(LiveList<PendingBills, SettlementBill>) {
    Q_OBJECT
    QML_ANONYMOUS
public:
    PendingBills();

    // The first page, in place of all, and a failure is told.
    QCoro::Task<bool> SettlementPendingList();
    Q_INVOKABLE void refreshSettlements() { SettlementPendingList(); }
    Q_INVOKABLE void loadMoreSettlements(); // the next page, also after it has failed
    void refreshIfShown();                  // its page is open, be it under another

    void removeSettled(const QString &orderId);

Q_SIGNALS:
    void changed();
    void settled(const QString &orderId); // also while the list is being read

private:
    QString failureWords() const override;
    bool keeps(const SettlementBill &bill) const override { return bill.balanceDueValue > 0; }
};
