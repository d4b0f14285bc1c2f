#pragma once
#include "cart/draft/bill_draft.h"
#include "core/clock.h"

// A sale asks for the products as it begins, which may be with a scan: its first lines are older than the
// answer, and take their prices and taxes from it. One that was opened long before its first customer came
// asks again with its first line. Later answers change none. A purchase costs what the supplier asks, a
// return what its bill says.
class LatePrices : public QObject {
    Q_OBJECT
public:
    explicit LatePrices(BillDraft *draft);

    void ask();
    bool haveJustChanged() const { return Clock::now() < m_unreadUntil; } // nobody has read the sum yet

private:
    void askForFirstLine();
    void follow();

    BillDraft *const m_draft;
    bool m_areAwaited = false;
    qint64 m_askedAt = 0;
    qint64 m_unreadUntil = 0;
};
