#include "restaurant/floor/table_watch.h"
#include "restaurant/restaurant_provider.h"

TableWatch::TableWatch(QObject *parent) : QObject(parent)
{
    connect(restaurantProvider->tableList(), &TableList::changed, this, &TableWatch::look);
}

void TableWatch::setTableId(int tableId)
{
    if (std::exchange(m_tableId, tableId) == tableId) return;
    look();
    Q_EMIT tableIdChanged();
}

void TableWatch::look()
{
    const RestrotableDatum *table = restaurantProvider->tableList()->find(m_tableId);
    m_guests.replaceRows(table ? table->guests : QList<TableGuest>());
}
