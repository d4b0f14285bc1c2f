#include "restaurant/order/settle_table_bill.h"
#include "business/common_provider.h"
#include "core/formats/money.h"
#include "core/translation_service.h"
#include "dialogs/dialogs.h"
#include "restaurant/order/guest_orders.h"
#include "restaurant/restaurant_provider.h"
#include "restaurant/settling/kitchen_settle_bill.h"
#include "restaurant/settling/unserved_dishes.h"

using namespace Qt::StringLiterals;

bool isBillToBeRequested(const TableGuest &guest)
{
    return !guest.isBillRequested() && tillSettings->posSettings()->isOn(PosSettings::RequestBill);
}

static QString tableOf(const TableGuest &guest)
{
    return restaurantProvider->tableList()->tableOf(guest.id)->title();
}

static double due(const TableGuest &guest)
{
    return guest.total() - guest.paid();
}

static QCoro::Task<bool> askToSettle(const TableGuest &guest)
{
    const QString question =
        qsTr("ordersettlequestion",
             {{"guest", guest.title()}, {"table", tableOf(guest)}, {"amount", Money::rupees(due(guest))}});
    const auto payer = [id = guest.id](const TableGuest &other) { return other.id == id; };
    return dialogs::ask({.title = qsTr("ordersettlebill"),
                         .message = withUnservedDishes(question, payer),
                         .iconName = u"payments"_s,
                         .confirm = qsTr("Settle"),
                         .suggestsCancel = true});
}

// It names no amount, so it waits for no list.
static QCoro::Task<void> requestBill(TableGuest guest)
{
    if (!co_await dialogs::ask(
            {.title = qsTr("orderrequestbill"),
             .message = qsTr("orderrequestquestion", {{"guest", guest.title()}, {"table", tableOf(guest)}}),
             .iconName = u"receipt_long"_s,
             .confirm = qsTr("orderrequest"),
             .suggestsCancel = true}))
        co_return;

    const std::optional<TableGuest> now = restaurantProvider->guest(guest.id);
    if (!now) co_return Util::showSnackBar(qsTr("orderguestleft"));
    if (now->isBillRequested()) co_return Util::showSnackBar(qsTr("orderbillrequested"));
    co_await Kitchensettlebill(guest.id, now->sessionId, false);
}

// Another waiter may add to the bill while the question is open: the amount agreed to is the one booked.
static QCoro::Task<void> takeCash(int guestId)
{
    const Loading loading = dialogs::showLoading();
    // The server books what it has, of which this device may not have heard yet.
    const bool allCame = co_await restaurantProvider->readAll();
    loading.close();

    std::optional<double> agreed;
    while (const std::optional<TableGuest> guest = restaurantProvider->guest(guestId)) {
        if (!allCame || guest->hasUnreadLines()) co_return Util::showSnackBar(qsTr("orderamountunknown"));
        if (agreed == due(*guest)) {
            co_await Kitchensettlebill(guestId, guest->sessionId, true);
            co_return;
        }
        if (!co_await askToSettle(*guest)) co_return;
        agreed = due(*guest);
    }
    if (agreed) Util::showSnackBar(qsTr("orderleftunbooked"));
}

// After the request the server takes no more dishes, though it may have those of a ticket in doubt.
static QString whyUnsentLinesComeFirst(int guestId)
{
    const TableGuest *guest = restaurantProvider->tableList()->guest(guestId);
    const bool canBeSent = !guest || !guest->isBillRequested() || !guestOrders->of(guestId).frozen.isEmpty();
    return canBeSent ? qsTr("orderunsentfirst") : qsTr("orderunsentafterrequest");
}

QCoro::Task<void> settleTableBill(int guestId)
{
    if (!co_await isOrderOpen(guestId)) co_return;
    if (guestOrders->hasUnsentLines(guestId)) co_return Util::showSnackBar(whyUnsentLinesComeFirst(guestId));
    const Loading loading = dialogs::showLoading();
    co_await tillSettings->posSettings()->getpossetting();
    loading.close();

    const std::optional<TableGuest> guest = restaurantProvider->guest(guestId);
    if (!guest) co_return;
    if (!guest->sessionId) co_return Util::showSnackBar(qsTr("ordernosession"));
    if (isBillToBeRequested(*guest))
        co_await requestBill(*guest);
    else
        co_await takeCash(guestId);
}
