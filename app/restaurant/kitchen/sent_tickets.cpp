#include "restaurant/kitchen/sent_tickets.h"

QHash<int, Dishes> ticketsAmong(const QList<KitchenDisplayItem> &lines)
{
    QHash<int, Dishes> tickets;
    for (const KitchenDisplayItem &line : lines)
        if (line.kotBatchId) tickets[line.kotBatchId][{line.stockId, line.unitId}] += line.qty;
    return tickets;
}

static Dishes dishesOf(const QList<KitchenDisplayItem> &ticket)
{
    Dishes dishes;
    for (const KitchenDisplayItem &line : ticket)
        dishes[{line.stockId, line.unitId}] += line.qty;
    return dishes;
}

void SentTicket::addTo(KitchenDisplayBill &bill) const
{
    if (ticketsAmong(bill.items).values().count(dishesOf(lines)) < number) bill.items += lines;
}

void SentTickets::clear()
{
    m_sentClientItemIds.clear();
    m_heard.clear();
}

SentTicket SentTickets::take(int guestId, const QJsonArray &lines)
{
    SentTicket ticket{.guestId = guestId};
    const QDateTime now = QDateTime::currentDateTime();
    for (const QJsonValue &entry : lines) {
        const QString clientItemId = reading::value<QString>(entry[u"client_item_id"]);
        std::optional<KitchenDisplayItem> line = KitchenDisplayItem::fromSent(entry.toObject());
        if (!line || m_sentClientItemIds.contains(clientItemId)) continue;
        if (!clientItemId.isEmpty()) m_sentClientItemIds.insert(clientItemId);
        line->createdAt = now;
        ticket.lines.append(*line);
    }
    if (ticket.lines.isEmpty()) return ticket;
    QList<Dishes> &heard = m_heard[guestId];
    heard += dishesOf(ticket.lines);
    ticket.number = int(heard.count(heard.last()));
    return ticket;
}

void SentTickets::countAsHeard(const TableGuest &guest)
{
    const QList<Dishes> stored = ticketsAmong(guest.lines()).values();
    QList<Dishes> &heard = m_heard[guest.id];
    for (const Dishes &ticket : stored)
        if (heard.count(ticket) < stored.count(ticket)) heard += ticket;
}
