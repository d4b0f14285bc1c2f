#include "restaurant/restaurant_provider.h"
#include "core/at_most.h"
#include "restaurant/order/guest_orders.h"
#include "restaurant/settling/table_bills.h"
#include "server/live/chat_user_list_provider.h"
#include "stock/stock_list.h"

using namespace Qt::StringLiterals;
using namespace std::chrono_literals;

RestaurantProvider::RestaurantProvider()
{
    connect(&appContainer.read(liveChannel), &ChatUserListProvider::joined, this,
            &RestaurantProvider::readAnew);
    connect(&m_kitchenDisplay, &KitchenDisplay::changed, this, &RestaurantProvider::readNewUnits);
    countFirstTickets(&m_tableList);
    countFirstTickets(&m_kitchenDisplay);
}

template <typename List>
void RestaurantProvider::countFirstTickets(List *list)
{
    connect(list, &List::changed, this, [this, list, wasLoaded = false]() mutable {
        if (std::exchange(wasLoaded, list->wasLoaded()) || !wasLoaded) return;
        for (const TableGuest &guest : list->guests())
            m_sentTickets.countAsHeard(guest);
    });
}

// What was told while this device had not joined is lost, and a lost order is a meal that nobody cooks. That
// holds for the first connection too, where a list was faster than the channel.
void RestaurantProvider::readAnew()
{
    m_tableList.refreshIfAskedFor();
    m_kitchenDisplay.refreshIfAskedFor();
    m_pendingBills.refreshIfShown();
}

// A sent line names its unit by the id alone, and nothing tells of a dish that another device has added since
// the stock was read: for half a plate the cook would read "1 × Rice". A unit that is not there now has gone.
void RestaurantProvider::readNewUnits()
{
    QSet<DishKey> unknown;
    for (const TableGuest &guest : m_kitchenDisplay.guests())
        for (const KitchenDisplayItem &line : guest.lines())
            if (line.unitId && !OrderLine::fromMenu({line.stockId, line.unitId}))
                unknown.insert({line.stockId, line.unitId});
    unknown -= m_unitsAskedFor;
    if (unknown.isEmpty()) return;
    if (!stock->complete()) return stock->loadOnce();
    m_unitsAskedFor += unknown;
    stock->refresh();
}

void RestaurantProvider::refresh()
{
    m_kitchenDisplay.refresh();
    m_tableList.refresh();
}

// Two slow answers long: while the others work, a list may first end the reading that is under way.
static constexpr std::chrono::milliseconds longestReading = 20s;

QCoro::Task<bool> RestaurantProvider::readAll()
{
    const Answer tables = atMost(longestReading, m_tableList.load());
    const Answer lines = atMost(longestReading, m_kitchenDisplay.load());
    const bool tablesCame = (co_await tables).toBool();
    const bool linesCame = (co_await lines).toBool();
    co_return (tablesCame && linesCame);
}

QString RestaurantProvider::nameOf(int guestId) const
{
    const RestrotableDatum *table = m_tableList.tableOf(guestId);
    return table ? u"%1 • %2"_s.arg(table->title(), table->guest(guestId)->title()) : QString();
}

std::optional<TableGuest> RestaurantProvider::guest(int guestId) const
{
    const TableGuest *seated = m_tableList.guest(guestId);
    if (!seated) return std::nullopt;
    TableGuest guest = *seated;
    if (const TableGuest *served = m_kitchenDisplay.guest(guestId); served && !served->lines().isEmpty())
        guest.bill = served->bill;
    if (const int ticket = guestOrders->of(guestId).arrivedTicket(guest.lines()))
        guest.bill->items.removeIf([=](const KitchenDisplayItem &line) { return line.kotBatchId == ticket; });
    return guest;
}

bool RestaurantProvider::AddSentItemsLocal(int guestId, const QJsonArray &lines)
{
    const SentTicket ticket = m_sentTickets.take(guestId, lines);
    const bool isShown = m_kitchenDisplay.add(ticket);
    if (!isShown) m_tableList.add(ticket);
    return isShown;
}

void RestaurantProvider::markGuestSettled(int guestId)
{
    removeGuests([guestId](const TableGuest &guest) { return guest.id == guestId; });
    tableBills->unconfirmed()->remove(guestId);
}

void RestaurantProvider::remove_table_guest(const QString &orderId)
{
    removeGuests([orderId](const TableGuest &guest) { return guest.hasOrder(orderId); });
    m_pendingBills.removeSettled(orderId);
}

void RestaurantProvider::removeGuests(const GuestTest &leaves)
{
    m_tableList.removeGuests(leaves);
    m_kitchenDisplay.removeGuests(leaves);
}
