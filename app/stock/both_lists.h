#pragma once
#include "server/lists/list_source.h"
#include "stock/stock_source.h"
#include <QSet>

// The products for the till and those for the tables, read as one list: the first page of each, and then the
// others. A server that doesn't tell them apart answers the same both times, and is asked for no more.
class BothLists {
public:
    struct Place {
        PosType type;
        int page;
    };
    // Without the tables' products, what is known of them stays.
    void begin(bool withTables) { m_withTables = withTables; }
    bool withTables() const { return m_withTables; }
    Place placeOf(int page) const;
    ListPage take(int page, ListPage found, int total); // what is new in it

    int total(PosType type) const { return of(type).total; }
    int total() const { return std::max(m_till.total, m_tables.total); }
    // The type under which a product can be read again.
    PosType typeOf(int stockId) const;
    // Those that came for the tables; none: the server doesn't tell them apart, or has not said so yet.
    const std::optional<QSet<int>> &forTables() const { return m_forTables; }

private:
    struct List {
        int total = 0;
        int lastPage = INT_MAX; // not known yet
    };
    const List &of(PosType type) const { return type == PosType::Till ? m_till : m_tables; }

    bool areTheSame();

    bool m_withTables = true;
    List m_till, m_tables;
    QJsonArray m_firstOfTill; // until that of the tables has come
    QSet<int> m_arrived;      // for the tables, until their last page
    std::optional<QSet<int>> m_forTables;
};
