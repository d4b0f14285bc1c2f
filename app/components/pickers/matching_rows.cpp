#include "components/pickers/matching_rows.h"

void MatchingRows::setQuery(const QString &query)
{
    if (m_query == query.trimmed()) return;
    m_query = query.trimmed();
    invalidateFilter();
    Q_EMIT queryChanged();
}

void MatchingRows::setSearchRole(const QString &role)
{
    if (m_searchRole == role) return;
    m_searchRole = role;
    invalidateFilter();
    Q_EMIT searchRoleChanged();
}

QVariant MatchingRows::valueAt(int row, const QString &role) const
{
    return index(row, 0).data(roleOf(role));
}

bool MatchingRows::filterAcceptsRow(int row, const QModelIndex &parent) const
{
    if (m_query.isEmpty() || !sourceModel()) return false;
    const QString text = sourceModel()->index(row, 0, parent).data(roleOf(m_searchRole)).toString();
    return text.contains(m_query, Qt::CaseInsensitive);
}

int MatchingRows::roleOf(const QString &name) const
{
    return sourceModel() ? sourceModel()->roleNames().key(name.toUtf8(), -1) : -1;
}
