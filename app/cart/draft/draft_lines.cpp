#include "cart/draft/draft_lines.h"
#include "stock/stock_list.h"

std::optional<DraftLine> DraftLines::line(int stockId, const StockListDatum *record, BillType type) const
{
    std::optional<DraftLine> line;
    const auto takenOff = m_takenOff.constFind(stockId);
    const bool isKnown = takenOff != m_takenOff.cend();
    if (const DraftLine *onBill = m_onBill.find(stockId)) {
        line = *onBill;
    } else if (isKnown && (!record || takenOff->isStillOf(*record))) {
        line = *takenOff;
    } else if (record) {
        line.emplace(*record, type);
        line->selectUnit(isKnown ? takenOff->unitId() : m_unitIds.value(stockId));
    }
    if (line && record) line->followStock(*record);
    return line;
}

void DraftLines::put(const DraftLine &line)
{
    const int row = m_onBill.indexOf(line.stockId);
    if (line.quantity() > 0) {
        m_takenOff.remove(line.stockId);
        row >= 0 ? m_onBill.replace(row, line) : m_onBill.insert(placeFor(line.stockId), line);
    } else if (row >= 0 || m_takenOff.contains(line.stockId) || line.isPricedHere()) {
        m_takenOff.insert(line.stockId, line);
        m_onBill.remove(line.stockId);
    } else {
        m_unitIds.insert(line.stockId, line.unitId());
    }
}

int DraftLines::placeFor(int stockId) const
{
    const int inStock = stock->model()->indexOf(stockId);
    if (inStock < 0) return m_onBill.count();
    int row = 0;
    while (row < m_onBill.count() && stock->model()->indexOf(m_onBill.at(row).stockId) < inStock)
        ++row;
    return row;
}
