#include "restaurant/kitchen/kitchen_display.h"
#include "server/api_end_points.h"

using namespace Qt::StringLiterals;

static ListSource sessionsOf(int business)
{
    return {.label = u"KitchenDisplayList Api"_s,
            .path = ApiEndPoints::KitchenDisplayList(business),
            .flag = "success"};
}

KitchenDisplay::KitchenDisplay() : LiveList(sessionsOf) {}

QList<TableGuest> KitchenDisplay::guests() const
{
    QList<TableGuest> guests;
    for (const KitchenDisplayDatum &session : rows())
        for (const KitchenDisplayTable &table : session.tables)
            if (table.guest) guests += *table.guest;
    return guests;
}

const TableGuest *KitchenDisplay::guest(int guestId) const
{
    for (const KitchenDisplayDatum &session : rows())
        for (const KitchenDisplayTable &table : session.tables)
            if (table.guest && table.guest->id == guestId) return &*table.guest;
    return nullptr;
}

void KitchenDisplay::changeEachBill(const std::function<void(int, KitchenDisplayBill &)> &change)
{
    changeEachRow([change](KitchenDisplayDatum &session) {
        for (KitchenDisplayTable &table : session.tables)
            if (table.guest && table.guest->bill) change(table.guest->id, *table.guest->bill);
    });
}

void KitchenDisplay::UpdateKitchenItemStatusLocal(const QList<int> &lineIds, KitchenStatus status)
{
    changeEachBill([=](int, KitchenDisplayBill &bill) {
        for (KitchenDisplayItem &line : bill.items)
            if (lineIds.contains(line.id) && !line.isCancelled()) line.kitchenStatus = status;
    });
}

void KitchenDisplay::removeGuests(const GuestTest &leaves)
{
    changeEachRow([=](KitchenDisplayDatum &session) {
        session.tables.removeIf(
            [&](const KitchenDisplayTable &table) { return table.guest && leaves(*table.guest); });
    });
}

bool KitchenDisplay::add(const SentTicket &ticket)
{
    changeEachBill([=](int owner, KitchenDisplayBill &bill) {
        if (owner == ticket.guestId) ticket.addTo(bill);
    });
    const TableGuest *orderer = guest(ticket.guestId);
    return orderer && orderer->bill;
}
