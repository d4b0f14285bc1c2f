#pragma once
#include "cart/draft/bill_draft.h"
#include "returns/lines/return_line_item.h"

// The lines of a credit note, each named by its place on the original bill. Like their draft they take no
// change during the save, and are emptied with it.
class ReturnedLines : public QObject {
    Q_OBJECT
    QML_ELEMENT
    QML_UNCREATABLE("The editor's state makes it.")
    Q_PROPERTY(RowListModel *model READ model CONSTANT)
public:
    explicit ReturnedLines(BillDraft *draft);

    RowListModel *model() { return &m_items; }
    const QList<ReturnLineItem> &rows() const { return m_items.rows(); }
    const ReturnLineItem *find(int place) const { return m_items.find(place); }
    double subtotal() const;
    bool takesAnythingBack() const;

    void merge(const QList<ReturnLineItem> &lines); // one that is there is replaced where it stands
    void clear();
    Q_INVOKABLE void remove(int place);
    Q_INVOKABLE void stepQty(int place, int step);
    Q_INVOKABLE void setQty(int place, int quantity); // 0 removes the line
    Q_INVOKABLE void setBatchQty(int place, int batch, int quantity);
    Q_INVOKABLE void setSelected(int place, int imei, bool selected);

    // As those of a BillDraft.
    Q_INVOKABLE void refuseQty(int place, int batch = ReturnLineItem::NoBatch);
    bool requireQuantities();

Q_SIGNALS:
    void changed();
    void quantityCalled(int row, int batch); // to the keyboard

private:
    void awaitCount(const ReturnLineItem &line, bool isOneOfSeveral);
    void change(int place, const std::function<void(ReturnLineItem &)> &edit);

    BillDraft *const m_draft;
    RowList<ReturnLineItem, &ReturnLineItem::place> m_items{this};
};
