#include "core/lists/row_changes.h"
#include <algorithm>

RowChanges::RowChanges(int oldCount, QList<int> origins) : m_oldCount(oldCount), m_origins(std::move(origins))
{
    QList<bool> kept(oldCount, false);
    for (int &origin : m_origins)
        if (origin >= 0 && std::exchange(kept[origin], true)) origin = -1;
    for (int row = 0; row < oldCount; ++row)
        if (!kept[row]) m_gone.append(row);
    findStayed();
}

bool RowChanges::callForReset() const
{
    const int longList = 500;
    return m_oldCount > longList && 2 * m_stayed.count(true) < std::max(m_oldCount, newCount());
}

// The longest chain of rows whose origins ascend.
void RowChanges::findStayed()
{
    QList<int> ends; // for each length, the last row of the chain that leaves most room behind it
    QList<int> previous(newCount(), -1);
    for (int row = 0; row < newCount(); ++row) {
        if (came(row)) continue;
        const auto end = std::partition_point(ends.begin(), ends.end(),
                                              [&](int other) { return origin(other) < origin(row); });
        if (end != ends.begin()) previous[row] = *(end - 1);
        if (end == ends.end())
            ends.append(row);
        else
            *end = row;
    }
    m_stayed.fill(false, newCount());
    for (int row = ends.isEmpty() ? -1 : ends.last(); row >= 0; row = previous[row])
        m_stayed[row] = true;
}
