#include "restaurant/settling/table_bills.h"
#include "restaurant/restaurant_provider.h"

using namespace Qt::StringLiterals;

OrderEnd OrderEnd::of(int guestId, int sessionId, bool paid)
{
    OrderEnd end{.guestId = guestId, .sessionId = sessionId, .paid = paid};
    if (const std::optional<TableGuest> guest = restaurantProvider->guest(guestId)) {
        end.whose =
            u"%1 • %2"_s.arg(restaurantProvider->tableList()->tableOf(guestId)->title(), guest->title());
        if (guest->bill) end.orderId = guest->bill->orderId;
    }
    return end;
}

bool TableBills::isEndedHere(int guestId) const
{
    return m_paid.contains(guestId) || m_unconfirmed.find(guestId);
}

void TableBills::clear()
{
    m_unconfirmed.clear();
    m_paid.clear();
}
