#include "restaurant/floor/guest_watch.h"
#include "restaurant/restaurant_provider.h"
#include "stock/stock_list.h"

GuestWatch::GuestWatch(QObject *parent) : QObject(parent)
{
    connect(restaurantProvider->tableList(), &TableList::changed, this, &GuestWatch::look);
    connect(restaurantProvider->kitchenDisplay(), &KitchenDisplay::changed, this, &GuestWatch::look);
    // The names of the units come with the stock, which may be slower than the lines.
    connect(&appContainer.read(stock), &ListLoader::stateChanged, this, [this] {
        if (m_lines.count()) Q_EMIT m_lines.dataChanged(m_lines.index(0), m_lines.index(m_lines.count() - 1));
    });
}

void GuestWatch::setGuestId(int guestId)
{
    if (std::exchange(m_guestId, guestId) == guestId) return;
    look();
    Q_EMIT guestIdChanged();
}

void GuestWatch::look()
{
    const TableList *tables = restaurantProvider->tableList();
    const RestrotableDatum *table = tables->tableOf(m_guestId);
    const Seen seen{.guest = restaurantProvider->guest(m_guestId).value_or(TableGuest()),
                    .tableId = table ? table->id : 0,
                    .hasLeft = m_guestId && tables->wasLoaded() && !table};
    if (std::exchange(m_seen, seen) == seen) return;
    m_lines.replaceRows(seen.guest.lines());
    Q_EMIT changed();
}
