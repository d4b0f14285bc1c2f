#include "business/add_busines_provider.h"
#include "business/pos_updates.h"
#include "core/clock.h"
#include "core/unfinished_work.h"
#include "restaurant/restaurant_provider.h"
#include "restaurant/ticket/left_tickets.h"
#include "restaurant/ticket/ticket_print.h"
#include "server/session.h"

static constexpr qint64 timeToStoreTicket = 2000;

static void addTicket(const QJsonObject &update)
{
    const int guestId = reading::value<int>(update[u"guest_id"]);
    if (!restaurantProvider->AddSentItemsLocal(guestId, update[u"items"].toArray()))
        return refreshRestaurant();
    Clock::after(timeToStoreTicket, [orderedIn = business->id()] {
        if (business->id() == orderedIn) restaurantProvider->kitchenDisplay()->refresh();
    });
}

// Only some servers fill in the lines; else the reload shows the change.
static void moveLines(const QJsonObject &update)
{
    const QList<int> lineIds = reading::value<QList<int>>(update[u"item_ids"]);
    const QString status = reading::value<QString>(update[u"status"]);
    if (!lineIds.isEmpty() && !status.isEmpty())
        restaurantProvider->kitchenDisplay()->UpdateKitchenItemStatusLocal(lineIds, kitchenStatusOf(status));
}

// The bill may only have been requested, and then its guest stays: the server knows.
static void followBill(const QJsonObject &)
{
    refreshRestaurant();
    restaurantProvider->pendingBills()->refreshIfShown();
}

static void removeSettled(const QJsonObject &update)
{
    restaurantProvider->remove_table_guest(reading::value<QString>(update[u"orderId"]));
}

static void reloadTables(const QJsonObject &)
{
    restaurantProvider->tableList()->RestroTableList();
}

static void removeGuest(const QJsonObject &update)
{
    const int guestId = reading::value<int>(update[u"guest_id"]); // 0: he may still be there
    cookNoMoreFor(guestId);
    restaurantProvider->markGuestSettled(guestId);
    reloadTables(update);
}

// The actions that change tables or kitchen, and what another device's does at once. The reload follows each.
// clang-format off
static const QHash<QString, void (*)(const QJsonObject &)> effects{
    {"sendtokot",            addTicket},
    {"updatekitchen_status", moveLines},
    {"settlebill",           followBill},
    {"settlement_done",      removeSettled},
    {"invoice_update",       nullptr},       // a payment of his bill takes a guest off the floor
    {"addguest",             reloadTables},
    {"deleteguest",          removeGuest},
    {"mergetable",           reloadTables},
    {"unmergetable",         reloadTables},
};
// clang-format on

static void pos_update(const QJsonObject &update)
{
    if (const auto effect = effects.value(update[u"action"].toString())) effect(update);
}

// A plain shop is spared two requests with every sale. Its first table would come with "addguest".
static void refreshUnlessWithoutTables()
{
    const TableList *tables = restaurantProvider->tableList();
    if (tables->state() != ListLoader::State::Loaded || tables->count() > 0) refreshRestaurant();
}

void setUpRestaurant()
{
    UnfinishedWork::countAsUnsaved(isTicketWaiting);
    Session::onReady([] {
        // On a slow line the businesses come later, and there may be two.
        static const auto follows = QObject::connect(
            business.operator->(), &AddBusinesProvider::selectedBusinessChanged, [] { tellLeftTickets(); });
        static const auto drops =
            QObject::connect(restaurantProvider->kitchenDisplay(), &KitchenDisplay::changed, followKitchen);
        tellLeftTickets();
    });
    Session::onEnd(forgetTickets);
    PosUpdates::onUpdate(pos_update);
    PosUpdates::onReload(refreshUnlessWithoutTables, {effects.keyBegin(), effects.keyEnd()});
}
