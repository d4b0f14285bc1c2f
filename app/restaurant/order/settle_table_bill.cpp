#include "restaurant/order/settle_table_bill.h"
#include "business/common_provider.h"
#include "core/translation_service.h"
#include "dialogs/dialogs.h"
#include "restaurant/order/guest_orders.h"
#include "restaurant/restaurant_provider.h"
#include "restaurant/settling/kitchen_settle_bill.h"

using namespace Qt::StringLiterals;

bool isBillToBeRequested(const TableGuest &guest)
{
    return !guest.isBillRequested() &&
           tillSettings->posSettings()->isPermissionIdOn(PosSettings::RequestBill);
}

static Answer askToSettle(const TableGuest &guest)
{
    const QString table = restaurantProvider->tableList()->tableOf(guest.id)->title();
    const QString question =
        qsTr("ordersettlequestion",
             {{"guest", guest.title()}, {"table", table}, {"amount", amountText(guest.total())}});
    return dialogs::childPopup(u"ConfirmSheet"_s, {{u"title"_s, qsTr("ordersettlebill")},
                                                   {u"message"_s, question},
                                                   {u"iconName"_s, u"payments"_s},
                                                   {u"confirm"_s, qsTr("Settle")},
                                                   {u"suggestsCancel"_s, true}});
}

// Another waiter may add to the bill while the question is open: the amount agreed to is the one booked.
static QCoro::Task<void> takeCash(int guestId)
{
    const Loading loading = dialogs::showLoading();
    // The server books what it has, of which this device may not have heard yet.
    QCoro::Task<bool> tables = restaurantProvider->tableList()->load();
    QCoro::Task<bool> lines = restaurantProvider->kitchenDisplay()->load();
    const bool tablesCame = co_await tables;
    const bool linesCame = co_await lines;
    loading.close();

    std::optional<double> agreed;
    while (const std::optional<TableGuest> guest = restaurantProvider->guest(guestId)) {
        if (!tablesCame || !linesCame || guest->hasUnreadLines())
            co_return Util::showSnackBar(qsTr("orderamountunknown"));
        if (agreed == guest->total()) {
            co_await Kitchensettlebill(guestId, guest->sessionId, true);
            co_return;
        }
        if (!(co_await askToSettle(*guest)).toBool()) co_return;
        agreed = guest->total();
    }
    if (agreed) Util::showSnackBar(qsTr("orderleftunbooked"));
}

QCoro::Task<void> settleTableBill(int guestId)
{
    if (!co_await isOrderOpen(guestId)) co_return;
    if (guestOrders->hasUnsentLines(guestId)) co_return Util::showSnackBar(qsTr("orderunsentfirst"));
    const Loading loading = dialogs::showLoading();
    co_await tillSettings->posSettings()->getpossetting();
    loading.close();

    const std::optional<TableGuest> guest = restaurantProvider->guest(guestId);
    if (!guest) co_return;
    if (!guest->sessionId) co_return Util::showSnackBar(qsTr("ordernosession"));
    if (isBillToBeRequested(*guest)) // it names no amount, so it waits for no list
        co_await Kitchensettlebill(guestId, guest->sessionId, false);
    else
        co_await takeCash(guestId);
}
