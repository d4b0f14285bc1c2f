#pragma once
#include <QHash>
#include <QList>

// Finds the first row with a key. It catches up with its list only when it is asked, and only from the first
// row that has shifted: rows added at the end cost nothing for those before them.
template <typename Row, auto Key>
class KeyIndex {
public:
    using KeyType = std::decay_t<decltype(std::declval<Row>().*Key)>;

    int find(const QList<Row> &rows, const KeyType &key) // -1: no such row
    {
        if (m_known < rows.size()) m_rows.reserve(rows.capacity());
        for (; m_known < rows.size(); ++m_known)
            if (known(rows, rows[m_known].*Key) < 0) m_rows.insert(rows[m_known].*Key, m_known);
        return known(rows, key);
    }

    void shiftedFrom(int row) { m_known = std::min(m_known, row); }

    void leaves(int row, const KeyType &key)
    {
        if (m_rows.value(key) >= row) m_rows.remove(key);
        shiftedFrom(row);
    }

private:
    int known(const QList<Row> &rows, const KeyType &key) const
    {
        const int row = m_rows.value(key, m_known);
        return row < m_known && rows[row].*Key == key ? row : -1;
    }

    QHash<KeyType, int> m_rows;
    int m_known = 0; // so many rows from the top are in the hash with their present numbers
};
