#pragma once
#include "business/business_part.h"
#include "cart/draft/bill_draft.h"
#include "core/provider.h"
#include "navigation/kept_keys.h"

class WaitingScans;
inline constexpr Provider<WaitingScans> waitingScans;

// What is scanned while a bill is being saved is the next customer's. It waits, and is given out again when
// the saved bill's page is there, each with the number that was typed behind it. If the bill is not saved,
// the user reads what has to be scanned again. Who sees a key first: docs/keys_scans_taps.md
class WaitingScans : public QObject, public BusinessPart {
    Q_OBJECT
public:
    void add(BillDraft *saved, const QString &code);
    bool queue(const QString &code);    // behind those that wait; false: none does, or a question is open
    void giveSoon(const QString &code); // to the sale that has just begun with it
    void clear() override { m_scans.clear(); }

private:
    struct Scan {
        QString code;
        KeptKeys typed; // behind it
    };

    bool eventFilter(QObject *watched, QEvent *event) override;
    void keep(const QString &code);
    QCoro::Task<void> awaitSave(BillDraft *saved);
    void giveNext();
    QCoro::Task<void> giveTyped();
    void refuseAll();

    QList<Scan> m_scans;
    bool m_isSaving = false;
    bool m_isGiving = false;
};
