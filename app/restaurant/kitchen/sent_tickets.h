#pragma once
#include "business/business_part.h"
#include "restaurant/order/order_line.h"
#include "restaurant/records/table_guest.h"
#include <QSet>

using Dishes = QHash<DishKey, double>; // of a ticket, with their quantities

QHash<int, Dishes> ticketsAmong(const QList<KitchenDisplayItem> &lines); // of the server, by their ids

// A ticket that the server has, as a list can show it before it has been read again.
struct SentTicket {
    int guestId = 0;
    QList<KitchenDisplayItem> lines; // local ones
    int number = 0;                  // among this guest's tickets of just these dishes

    void addTo(KitchenDisplayBill &bill) const; // unless a reload was faster
};

// The tickets that this device has sent or heard of. The news of one doesn't tell the id that it has on the
// bill: whether it is there is told by counting those of the same dishes.
class SentTickets : public BusinessPart {
public:
    void clear() override;

    SentTicket take(int guestId, const QJsonArray &lines); // each "client_item_id" counts once
    void countAsHeard(const TableGuest &guest); // what is on his bill already, though no news of it has come

private:
    QSet<QString> m_sentClientItemIds;
    QHash<int, QList<Dishes>> m_heard; // by guest
};
