#include "restaurant/settling/settle_bill.h"
#include "bills/get_bill.h"
#include "bills/just_saved_bill.h"
#include "business/add_busines_provider.h"
#include "business/pos_updates.h"
#include "core/formats/money.h"
#include "core/translation_service.h"
#include "dialogs/dialogs.h"
#include "dialogs/messages.h"
#include "restaurant/order/order_line.h"
#include "restaurant/restaurant_provider.h"
#include "restaurant/settling/kitchen_settle_bill.h"
#include "server/api.h"

using namespace Qt::StringLiterals;

static QCoro::Task<Reply> send(const Settlement &settlement)
{
    QJsonArray payments;
    for (const SettlePayment &payment : settlement.payments)
        payments += payment.toJson();
    return Api::request(u"SettleBill Api"_s, HttpMethod::put, ApiEndPoints::SettleBill(settlement.orderId),
                        {{u"business_id"_s, settlement.businessId},
                         {u"payment_date"_s, QDate::currentDate().toString(Qt::ISODate)},
                         {u"payments"_s, payments}});
}

// Only the newest count: an earlier part payment may look the same.
static QList<Bill::Payment> newest(QList<Bill::Payment> booked, qsizetype count)
{
    std::ranges::sort(booked, {}, &Bill::Payment::id);
    return booked.last(std::min(count, booked.size()));
}

static bool endsWith(const QList<Bill::Payment> &booked, const QList<SettlePayment> &sent)
{
    const QList<Bill::Payment> last = newest(booked, sent.size());
    return last.size() == sent.size() && std::ranges::all_of(sent, [&](const SettlePayment &payment) {
               return std::ranges::any_of(last, [&](const Bill::Payment &found) {
                   return found.paymentModeId == payment.paymentMode && found.utr == payment.utr &&
                          isSameAmount(found.amount, payment.amount);
               });
           });
}

static QString textOf(const QList<Bill::Payment> &payments)
{
    QStringList parts;
    for (const Bill::Payment &payment : payments)
        parts += PaymentMethodResult::titleOf(payment.paymentModeId, payment.paymentMode) + u' ' +
                 Money::rupees(payment.amount);
    return parts.join(u", "_s);
}

bool isPaid(const Bill &bill)
{
    const std::optional<double> balance = bill.balanceDueAmount;
    return balance && (*balance < 0 || isSameAmount(*balance, 0));
}

// What the bill, as it is now, says of a call that did not succeed.
static SettleOutcome judge(const std::optional<Bill> &bill, Settlement settlement, bool isUncertain)
{
    const bool isSettled = bill && isPaid(*bill);
    if (isUncertain) settlement.unconfirmed.append(settlement.payments);
    const auto isBooked = [&](const QList<SettlePayment> &sent) {
        return isSettled && endsWith(bill->payments, sent);
    };
    const auto booked = std::ranges::find_if(settlement.unconfirmed, isBooked);
    if (booked != settlement.unconfirmed.end()) {
        SettleOutcome outcome{SettleOutcome::Settled};
        if (!isBooked(settlement.payments))
            outcome.bookedInstead = textOf(newest(bill->payments, booked->size()));
        return outcome;
    }
    if (isUncertain) return {SettleOutcome::Unconfirmed};
    return {isSettled ? SettleOutcome::SettledAlready : SettleOutcome::NotSettled,
            bill ? bill->balanceDueAmount : std::nullopt};
}

static void tell(const SettleOutcome &outcome, const Reply &reply)
{
    switch (outcome.kind) {
    case SettleOutcome::NotSettled:
        return utils::showWarning(reply.failure(qsTr("amountnotsettled")));
    case SettleOutcome::Unconfirmed:
        return utils::showWarning(qsTr("paymentnotconfirmed"));
    case SettleOutcome::SettledAlready:
        return utils::showWarning(qsTr("billsettledalready"));
    case SettleOutcome::Settled:
        if (!outcome.bookedInstead.isEmpty())
            return utils::showWarning(qsTr("settledasbefore", {{"payments", outcome.bookedInstead}}));
        return Util::showSnackBar(qsTr("amountsettled"));
    }
}

QCoro::Task<SettleOutcome> SettleBill(Settlement settlement)
{
    const int settledIn = business->id();
    const Loading loading = dialogs::showLoading();
    const Reply reply = co_await send(settlement);
    if (reply.outcome() == Reply::Dropped) co_return SettleOutcome();

    const bool isAccepted = reply.succeeded() || reply.succeeded("success");
    const bool isUncertain = reply.outcome() == Reply::Uncertain;
    SettleOutcome outcome{isAccepted ? SettleOutcome::Settled : SettleOutcome::NotSettled};
    if (!isAccepted && (isUncertain || reply.outcome() == Reply::Answered))
        outcome = judge((co_await fetchBill(settlement.orderId)).bill, settlement, isUncertain);
    loading.close();

    tell(outcome, reply);
    const bool isSettled = outcome.kind == SettleOutcome::Settled;
    if (isSettled) PosUpdates::sendSettlementDone(settledIn, settlement.orderId);
    if (business->id() != settledIn) co_return outcome;

    if (isSettled || outcome.kind == SettleOutcome::SettledAlready)
        restaurantProvider->remove_table_guest(settlement.orderId);
    if (isSettled) {
        closeEarlierSavedBills();
        openJustSavedBill(settlement.orderId, {},
                          reading::value<double>(reply.content()[u"data"][u"received_amount"]));
    }
    reloadFloorAndBills();
    co_return outcome;
}
