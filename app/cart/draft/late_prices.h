#pragma once
#include "cart/draft/bill_draft.h"
#include "core/clock.h"

// A sale asks for the products as it begins, which may be with a scan, and again with each line that comes
// when the list is old. A line that is older than the answer takes its price and taxes from it; later answers
// don't change what the customer has been told. A purchase costs what the supplier asks, a return what its
// bill says.
class LatePrices : public QObject {
    Q_OBJECT
public:
    explicit LatePrices(BillDraft *draft);

    // They have just changed.
    QString unread() const { return Clock::now() < m_unreadUntil ? m_news : QString(); }

private:
    void askForNewLines();
    void follow();

    BillDraft *const m_draft;
    QSet<int> m_awaiting; // products whose price is on its way
    QString m_news;
    qint64 m_unreadUntil = 0;
};
