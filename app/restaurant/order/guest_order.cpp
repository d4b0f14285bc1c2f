#include "restaurant/order/guest_order.h"
#include "restaurant/kitchen/sent_tickets.h"
#include "stock/records/record_ids.h"
#include <QUuid>

const OrderLine *GuestOrder::line(DishKey dish) const
{
    const auto found = std::ranges::find(lines, dish, &OrderLine::dish);
    return found == lines.end() ? nullptr : &*found;
}

double GuestOrder::total() const
{
    double total = 0;
    for (const OrderLine &line : frozen + lines)
        total += line.total();
    return total;
}

int GuestOrder::arrivedTicket(const QList<KitchenDisplayItem> &sent) const
{
    if (!isInDoubt || frozen.isEmpty()) return 0;
    Dishes own; // an id of our own comes back as none
    for (const OrderLine &line : frozen)
        own[{sentId(line.dish.stockId).toInt(), sentId(line.dish.unitId).toInt()}] += line.qty;
    QHash<int, Dishes> tickets = ticketsAmong(sent);
    tickets.removeIf([this](const auto &ticket) { return earlierTickets.contains(ticket.key()); });
    return tickets.key(own);
}

void GuestOrder::add(OrderLine line, int portions)
{
    auto place = std::ranges::find(lines, line.dish, &OrderLine::dish);
    if (place == lines.end()) {
        line.qty = 0;
        place = lines.insert(place, line);
    }
    place->qty = std::min(place->qty + portions, OrderLine::mostPortions);
    place->clientItemId.clear();
    place->isRefused = false;
    if (place->qty <= 0) lines.erase(place);
}

void GuestOrder::freeze(const QString &ticketNote)
{
    frozen = std::exchange(lines, {});
    note = ticketNote;
    for (OrderLine &line : frozen)
        if (line.clientItemId.isEmpty())
            line.clientItemId = QUuid::createUuid().toString(QUuid::WithoutBraces);
}

void GuestOrder::thaw()
{
    sentNote.reset();
    const OrderLines pickedMeanwhile = std::exchange(lines, std::exchange(frozen, {}));
    if (!isInDoubt)
        for (OrderLine &line : lines)
            line.clientItemId.clear();
    for (const OrderLine &line : pickedMeanwhile)
        add(line, line.qty);
}

void GuestOrder::forgetTicket(int id)
{
    earlierTickets.insert(id); // the next one may go out before a list has it
    frozen.clear();
    sentNote.reset();
    note.clear();
    isInDoubt = false;
}
