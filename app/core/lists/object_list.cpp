#include "core/lists/object_list.h"

void ObjectList::append(QObject *object)
{
    beginInsertRows({}, rowCount(), rowCount());
    m_objects.append(object);
    endInsertRows();
}

void ObjectList::take(QObject *object)
{
    const auto row = int(m_objects.indexOf(object));
    if (row < 0) return;
    beginRemoveRows({}, row, row);
    m_objects.removeAt(row);
    endRemoveRows();
}

QVariant ObjectList::data(const QModelIndex &index, int role) const
{
    return role == Qt::UserRole && index.isValid() ? QVariant::fromValue(m_objects.at(index.row()))
                                                   : QVariant();
}
