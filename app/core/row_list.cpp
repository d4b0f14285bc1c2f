#include "core/row_list.h"
#include <QMetaProperty>

QHash<int, QByteArray> RowListModel::roleNames() const
{
    QHash<int, QByteArray> names;
    for (int property = 0; property < m_rowType.propertyCount(); ++property)
        names.insert(Qt::UserRole + property, m_rowType.property(property).name());
    return names;
}

QVariant RowListModel::data(const QModelIndex &index, int role) const
{
    if (!checkIndex(index, CheckIndexOption::IndexIsValid) || role < Qt::UserRole) return {};
    return m_rowType.property(role - Qt::UserRole).readOnGadget(gadget(index.row()));
}
