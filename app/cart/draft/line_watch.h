#pragma once
#include "cart/draft/bill_draft.h"
#include <QPointer>

// One product as a draft has it, on the bill or not: for a picker's row, or a sheet.
//
//     LineWatch { id: watch; draft: root.draft; stockId: row.stockId }
//     Regular { text: watch.line.quantity }
class LineWatch : public QObject {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(BillDraft *draft READ draft WRITE setDraft NOTIFY targetChanged)
    Q_PROPERTY(int stockId READ stockId WRITE setStockId NOTIFY targetChanged)
    Q_PROPERTY(bool isPurchase READ isPurchase NOTIFY targetChanged)
    Q_PROPERTY(DraftLine line READ line NOTIFY lineChanged)
public:
    explicit LineWatch(QObject *parent = nullptr);

    BillDraft *draft() const { return m_draft; }
    void setDraft(BillDraft *draft);
    bool isPurchase() const { return m_draft && m_draft->editingBillType() == BillType::Purchase; }
    int stockId() const { return m_stockId; }
    void setStockId(int stockId);
    const DraftLine &line() const { return m_line; } // an empty one if there is no such product

Q_SIGNALS:
    void targetChanged();
    void lineChanged();

private:
    void look();

    QPointer<BillDraft> m_draft;
    int m_stockId = 0;
    DraftLine m_line;
    QMetaObject::Connection m_listening;
};
