#pragma once
#include "business/business_part.h"
#include "cart/draft/bill_draft.h"
#include "core/provider.h"

class WaitingScans;
inline constexpr Provider<WaitingScans> waitingScans;

// What is scanned while a bill is being saved is the next customer's. It waits, and is given out again when
// the saved bill's page is there. If the bill is not saved, the user reads what has to be scanned again.
class WaitingScans : public QObject, public BusinessPart {
    Q_OBJECT
public:
    void add(BillDraft *saved, const QString &code);
    bool queue(const QString &code); // behind those that wait; false: none does, or a question is open
    void clear() override { m_codes.clear(); }

private:
    QCoro::Task<void> awaitSave(BillDraft *saved);
    void giveNext();
    void refuseAll();

    QStringList m_codes;
    bool m_isSaving = false;
    bool m_isGiving = false;
};
