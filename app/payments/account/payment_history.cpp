#include "payments/account/payment_history.h"
#include "bills/card/party_bill_card.h"
#include "business/settings/payment_methods.h"
#include "core/formats/json_text.h"
#include "core/formats/money.h"
#include <QUuid>

using namespace Qt::StringLiterals;

QString PartyPayment::amountText() const
{
    return (isReceived() ? u'+' : u'-') + Money::rupees(amount.value_or(Money::unknown));
}

QString PartyPayment::shownMode() const
{
    return PaymentMethodResult::titleOf(paymentModeId, paymentMode);
}

QString PartyPayment::dateText() const
{
    return dayOnCard(paymentDate);
}

void PartyPayment::fields(Fields &json)
{
    json("id", id);
    if (json.isReading()) key = id ? jsonText(json.json()) : QUuid::createUuid().toString();
    json.required("amount", amount);
    json("transaction_type", transactionType);
    json("payment_mode_id", paymentModeId);
    json("payment_mode", paymentMode);
    json("payment_date", paymentDate);
    json("order_id", orderId);
    json("utr", utr);
    json("remark", remark);
}

static ListSource paymentsOf(int party, int business)
{
    return {.label = u"getpaymentlist API"_s,
            .path = u"bills/payment/list"_s,
            .parameters = {{u"bill_id"_s, QJsonValue::Null},
                           {u"party_id"_s, party},
                           {u"business_id"_s, business}},
            .rows = "data/payments",
            .pages = ListSource::OnDemand}; // their size is the server's secret: only an empty one is the end
}

PaymentHistory::PaymentHistory(int party) : BusinessList(std::bind_front(paymentsOf, party), WhenAsked) {}
