#include "restaurant/settling/settlement_bill.h"
#include "core/formats/money.h"
#include "core/translation_service.h"
#include "restaurant/records/table_guest.h"

using namespace Qt::StringLiterals;

// The server's own word, if it is one that we don't know.
static QString statusLabel(const QString &status)
{
    static const QHash<QString, const char *> known{{u"paid"_s, QT_TR_NOOP("billpaid")},
                                                    {u"partial"_s, QT_TR_NOOP("billpartial")},
                                                    {u"due"_s, QT_TR_NOOP("billdue")},
                                                    {{}, QT_TR_NOOP("pendingunknown")}};
    if (const char *key = known.value(status)) return qsTr(key);
    return status.left(1).toUpper() + status.mid(1);
}

static QString known(std::optional<double> amount)
{
    return amount ? Money::text(*amount) : QString();
}

QString SettlementBill::whose() const
{
    QStringList names{tableName()};
    for (const SettlementGuest &guest : extraData.guests)
        if (!guest.guestLabel.isEmpty()) names += titleOfGuest(guest.guestLabel);
    names.removeAll(QString());
    return names.join(u" • "_s);
}

QVariantMap SettlementBill::card() const
{
    const QString status = paymentStatus.toLower();
    return {{u"title"_s, hasInvoice() ? qsTr("pendinginvoice", {{u"number"_s, invoiceNo()}})
                                      : qsTr("pendingorder", {{u"number"_s, orderId}})},
            {u"subtitle"_s, whose()},
            {u"status"_s, statusLabel(status)},
            {u"isPaid"_s, status == u"paid"},
            {u"isPartial"_s, status.contains(u"partial")},
            {u"isSettled"_s, balanceDueValue <= 0},
            {u"total"_s, known(totalValue)},
            {u"paid"_s, known(paidValue)},
            {u"due"_s, Money::text(balanceDueValue)}};
}

void SettlementBill::fields(Fields &json)
{
    json.required("id", id);
    TableBill::fields(json);
    json("total_amount", totalValue);
    json("paid_amount", paidValue);
    if (json.isReading()) balanceDueValue = Money::rounded(totalValue.value_or(0) - paidValue.value_or(0));
    json("balance_due_amount", balanceDueValue, "due_amount");
    json("need_settlement", needSettlement);
    json("return_status", returnStatus);
    json("invoice_number", invoiceNumber);
    json("document_image", documentImage);
    json("extra_data", extraData);
}
