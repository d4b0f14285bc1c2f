#include "restaurant/settling/table_bills.h"
#include "restaurant/restaurant_provider.h"

OrderEnd OrderEnd::of(int guestId, int sessionId, bool paid)
{
    OrderEnd end{.guestId = guestId,
                 .sessionId = sessionId,
                 .whose = restaurantProvider->nameOf(guestId),
                 .paid = paid};
    if (const std::optional<TableGuest> guest = restaurantProvider->guest(guestId); guest && guest->bill) {
        end.orderId = guest->bill->orderId;
        end.paidBefore = guest->paid();
    }
    return end;
}

bool TableBills::isEndedHere(int guestId) const
{
    return m_endedHere.contains(guestId) || m_unconfirmed.find(guestId);
}

void TableBills::clear()
{
    m_unconfirmed.clear();
    m_endedHere.clear();
}
