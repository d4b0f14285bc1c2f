#include "restaurant/settling/kitchen_settle_bill.h"
#include "bills/bill_list.h"
#include "bills/just_saved_bill.h"
#include "business/add_busines_provider.h"
#include "business/pos_updates.h"
#include "business/settings/payment_methods.h"
#include "core/translation_service.h"
#include "printing/bill/invoice_print.h"
#include "restaurant/announcements.h"
#include "restaurant/restaurant_provider.h"
#include "server/api_end_points.h"
#include "stock/stock_list.h"

using namespace Qt::StringLiterals;

static QString billKey(const QJsonObject &data)
{
    return reading::value<QString>(data[u"data"]);
}

static void followPayment(int guestId, const QJsonObject &data)
{
    restaurantProvider->markGuestSettled(guestId);
    if (billKey(data).isEmpty()) return;
    closeEarlierSavedBills();
    openJustSavedBill(billKey(data), PaymentMethodResult::Cash, reading::value<double>(data[u"amount"]));
}

static void followRequest(int guestId, const QJsonObject &data)
{
    restaurantProvider->tableList()->markBillRequested(guestId);
    if (!billKey(data).isEmpty()) InvoicePrint::printRequestedBill(business->id(), billKey(data));
}

void reloadFloorAndBills()
{
    refreshRestaurant();
    restaurantProvider->pendingBills()->refreshIfShown();
    billList->refresh();
}

QCoro::Task<ChangeOutcome> Kitchensettlebill(int guestId, int sessionId, bool paid)
{
    const Announcement atTables =
        announcing(u"settlebill"_s, {{u"guest_id"_s, guestId}, {u"session_id"_s, sessionId}});
    const auto announce = [=](int business, const ChangeOutcome &outcome) {
        atTables(business, outcome);
        if (paid && outcome.isDone()) PosUpdates::sendInvoiceUpdate(business, billKey(outcome.data));
    };
    const auto reload = [] {
        reloadFloorAndBills();
        if (stock->wasLoaded()) stock->refresh(); // the dishes leave the stock with their bill
    };
    return changeBusiness({.label = u"Kitchensettlebill Api"_s,
                           .method = HttpMethod::put,
                           .path = ApiEndPoints::Kitchensettlebill(sessionId),
                           .body = {{u"item_id"_s, sessionId}, {u"paid"_s, paid}},
                           .failure = paid ? qsTr("tablebillnotsettled") : qsTr("tablebillnotrequested"),
                           .announce = announce,
                           .apply = std::bind_front(paid ? followPayment : followRequest, guestId),
                           .reload = reload});
}
