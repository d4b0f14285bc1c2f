#include "components/pickers/matching_rows.h"
#include "components/pickers/named_role.h"

MatchingRows::MatchingRows(QObject *parent) : RowSearch(parent)
{
    setFilter([this](int) { return !query().isEmpty(); });
}

void MatchingRows::setSourceModel(QAbstractItemModel *model)
{
    if (m_model == model) return;
    m_model = model;
    readTexts();
    Q_EMIT sourceModelChanged();
}

void MatchingRows::setSearchRole(const QString &role)
{
    if (m_searchRole == role) return;
    m_searchRole = role;
    readTexts();
    Q_EMIT searchRoleChanged();
}

QVariant MatchingRows::valueAt(int row, const QString &role) const
{
    return NamedRole(role).of(*this, row);
}

void MatchingRows::readTexts()
{
    m_texts.reset();
    if (!m_model || m_searchRole.isEmpty()) return;
    m_texts = std::make_unique<SearchTexts>(m_model, [this, role = NamedRole(m_searchRole)](int row) {
        return QStringList(role.of(*m_model, row).toString());
    });
    searchIn(m_texts.get());
}
