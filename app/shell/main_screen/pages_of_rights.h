#pragma once
#include "business/pos_entries.h"
#include "core/pages/open_page.h"

// When this device loses the right to an entry, closes its page or sheet and all that was opened from there.
// Only a sale or purchase with goods on it is finished first.
class PagesOfRights : public QObject {
    Q_OBJECT
public:
    explicit PagesOfRights(QObject *parent);

    bool holdsLastBill() const; // for which this device no longer has the right

Q_SIGNALS:
    void lastBillClosed();

private:
    void follow();
    void closeWithdrawn(const QList<PosEntry> &before);

    int m_business;
    QList<PosEntry> m_held;
    QList<QPointer<OpenPage>> m_lastBills;
};
