#pragma once
#include "cart/draft/draft_line.h"
#include "core/lists/row_list.h"

// Where a draft keeps its lines: those on the bill in the order of the stock list, and what is remembered of
// the others. Nothing here costs more with a longer stock list.
class DraftLines {
public:
    using Model = RowList<DraftLine, &DraftLine::stockId>;

    explicit DraftLines(QObject *draft) : m_onBill(draft) {}

    Model *model() { return &m_onBill; }
    const Model &onBill() const { return m_onBill; }

    // `record` is what the stock list has of the product now, if anything.
    std::optional<DraftLine> line(int stockId, const StockListDatum *record, BillType type) const;
    void put(const DraftLine &line);

private:
    int placeFor(int stockId) const;

    Model m_onBill;
    QHash<int, DraftLine> m_takenOff; // they come back as they were, unless the shop has changed them
    QHash<int, int> m_unitIds;        // chosen for products that have not been on the bill
};
