#include "returns/sheets/original_bills.h"
#include "bills/bills_source.h"
#include "core/formats/money.h"
#include "core/translation_service.h"

using namespace Qt::StringLiterals;

QString OriginalBill::keyOf(const BillHead &bill)
{
    return bill.orderId.isEmpty() ? QString::number(bill.id) : bill.orderId;
}

QString OriginalBill::labelOf(const BillHead &bill)
{
    return qsTr("originalbilllabel", {{u"number"_s, keyOf(bill)}});
}

QString OriginalBill::amount() const
{
    return Money::text(totalAmount.value_or(Money::unknown));
}

void OriginalBill::fields(Fields &json)
{
    BillHead::fields(json);
    json("return_status", returnStatus);
}

// The party is not named to the server: in a party's list the status says paid or due, not published or
// draft.
static ListSource salesOf(int business)
{
    return billsOf(business, {{u"bill_type"_s, QString::number(int(BillType::Sale))}});
}

OriginalBills::OriginalBills() : BusinessList(salesOf, WhenAsked)
{
    m_found.searchIn(&m_texts);
}

bool OriginalBills::keeps(const OriginalBill &bill) const
{
    const bool isPublished = bill.status == u"1";
    return bill.billType == BillType::Sale && isPublished && !bill.returnStatus && bill.partyId == partyId;
}

// The slip that the customer brings has no order id, only the invoice number: "#INV-57".
QStringList OriginalBills::searchTextsOf(int row)
{
    const OriginalBill &bill = model()->at(row);
    return {bill.orderId, u'#' + bill.invoiceId, bill.partyName};
}
