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

void KitchenDisplay::clear()
{
    m_sentClientItemIds.clear();
    LiveList::clear();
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

// A reload can be faster than the news of a ticket, and the server's lines don't tell their
// "client_item_id". Better a second round a moment late than a dish shown twice.
static bool mayHold(const KitchenDisplayBill &bill, const QList<KitchenDisplayItem> &ticket)
{
    return std::ranges::all_of(ticket, [&](const KitchenDisplayItem &sent) {
        return std::ranges::any_of(bill.items, [&](const KitchenDisplayItem &line) {
            return !line.isLocal() && line.stockId == sent.stockId && line.qty == sent.qty;
        });
    });
}

bool KitchenDisplay::AddSentItemsLocal(int guestId, const QJsonArray &sent)
{
    const TableGuest *orderer = guest(guestId);
    if (!orderer || !orderer->bill) return false;

    const QDateTime now = QDateTime::currentDateTime();
    QList<KitchenDisplayItem> ticket;
    for (const QJsonValue &entry : sent) {
        const QString clientItemId = reading::value<QString>(entry[u"client_item_id"]);
        std::optional<KitchenDisplayItem> line = KitchenDisplayItem::fromSent(entry.toObject());
        if (!line || m_sentClientItemIds.contains(clientItemId)) continue;
        if (!clientItemId.isEmpty()) m_sentClientItemIds.insert(clientItemId);
        line->createdAt = now;
        ticket.append(*line);
    }
    if (ticket.isEmpty()) return true;
    if (mayHold(*orderer->bill, ticket)) return false;

    changeEachBill([=](int owner, KitchenDisplayBill &bill) {
        if (owner == guestId && !mayHold(bill, ticket)) bill.items += ticket;
    });
    return true;
}
