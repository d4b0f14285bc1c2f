#pragma once
#include "restaurant/live_list.h"
#include "restaurant/settling/settlement_bill.h"

// The requested table bills of which something is due. They come page by page, and only when asked for.
class PendingBills : public QUORVAN_LIST(LiveList<PendingBills, SettlementBill>) {
    Q_OBJECT
    QML_ANONYMOUS
public:
    PendingBills();

    // The first page, in place of all, and a failure is told. The next one is loadMore().
    QCoro::Task<bool> SettlementPendingList();
    void refreshIfShown(); // its page is open, be it under another

    void removeSettled(const QString &orderId);

Q_SIGNALS:
    void changed();

private:
    bool keeps(const SettlementBill &bill) const override { return bill.balanceDueValue > 0; }
};
