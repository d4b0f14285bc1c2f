#include "stock/both_lists.h"
#include "stock/records/stock_list_datum.h"

static QSet<int> idsIn(const QJsonArray &products)
{
    QSet<int> ids;
    for (const QJsonValue &product : products)
        ids.insert(StockListDatum::stockIdIn(product.toObject()));
    return ids;
}

BothLists::Place BothLists::placeOf(int page) const
{
    if (!m_withTables) return {PosType::Till, page};
    if (page <= 2) return {page == 1 ? PosType::Till : PosType::Tables, 1};
    if (page - 1 <= m_till.lastPage) return {PosType::Till, page - 1};
    return {PosType::Tables, page - m_till.lastPage};
}

ListPage BothLists::take(int page, ListPage found, int total)
{
    if (page == 1) {
        m_till = m_tables = {};
        m_arrived.clear();
    }
    const Place place = placeOf(page);
    const bool isForTables = place.type == PosType::Tables;
    List &list = isForTables ? m_tables : m_till;
    list.total = total;
    if (!found.hasNext) list.lastPage = place.page;
    if (!m_withTables) return found;

    if (page == 1) m_firstOfTill = *found.entries;
    if (isForTables) m_arrived += idsIn(*found.entries);
    if (page == 2 && areTheSame()) {
        m_tables.lastPage = 1;
        m_arrived.clear();
        m_forTables.reset();
        found.entries = QJsonArray();
    } else if (isForTables && place.page == m_tables.lastPage) {
        m_forTables = std::exchange(m_arrived, {});
    }
    found.hasNext = page == 1 || m_till.lastPage == INT_MAX || m_tables.lastPage == INT_MAX;
    return found;
}

// As far as their totals and first pages tell.
bool BothLists::areTheSame()
{
    const QSet<int> ofTill = idsIn(std::exchange(m_firstOfTill, {}));
    return m_arrived == ofTill && m_tables.total == m_till.total;
}

PosType BothLists::typeOf(int stockId) const
{
    const bool isForTables = m_arrived.contains(stockId) || (m_forTables && m_forTables->contains(stockId));
    return isForTables ? PosType::Tables : PosType::Till;
}
