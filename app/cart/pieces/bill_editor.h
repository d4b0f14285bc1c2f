#pragma once
#include "cart/pieces/bill_date.h"
#include "cart/pieces/draft_text.h"
#include "cart/totals/draft_totals.h"
#include <QCoroTask>

// The state of a page that writes a bill: its draft, and what is typed beside that. F9 takes it from its page
// (see ClosedBill), and "Change the bill" gives it to a new one.
class BillEditor : public QObject {
    Q_OBJECT
    QML_ELEMENT
    QML_UNCREATABLE("ClosedBills.editorOn() makes it: it may outlive its page.")
    Q_PROPERTY(BillDraft *draft READ draft CONSTANT)
    Q_PROPERTY(DraftTotals *totals READ totals CONSTANT)
    Q_PROPERTY(BillDate *date READ date CONSTANT)
    Q_PROPERTY(DraftText *note READ note CONSTANT)
    Q_PROPERTY(QString notice MEMBER notice NOTIFY noticeChanged) // above the button that saves
public:
    BillDraft *draft() { return &m_draft; }
    DraftTotals *totals() { return &m_totals; }
    BillDate *date() { return &m_date; }
    DraftText *note() { return &m_note; }
    QString notice;

    virtual QString page() const = 0;
    virtual BillTerms terms() const; // what the save is handed
    // What may not be meant, though it can be saved. It is asked about before the bill goes out.
    virtual QStringList doubts() const { return {}; }
    // Why the server would book something wrong, as far as only the server can say. Empty: it wouldn't.
    virtual QCoro::Task<QString> refusal() { co_return QString(); }

Q_SIGNALS:
    void noticeChanged();
    void closed(); // a page that stays open writes the next one

protected:
    explicit BillEditor(BillType type, const TotalsRules &rules = {},
                        const QString &dateFormat = QStringLiteral("dd-MM-yyyy"));

    BillDraft m_draft;
    DraftTotals m_totals;
    BillDate m_date;
    DraftText m_note;
};
