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
    m_found.setFilter([this](int row) { return !model()->at(row).returnStatus; });
    connect(&m_found, &RowSearch::queryChanged, this, &OriginalBills::returnedNumberChanged);
    connect(this, &ListLoader::stateChanged, this, &OriginalBills::returnedNumberChanged);
}

// Of the returned ones those of all parties: it is no use to go on looking with another party.
bool OriginalBills::keeps(const OriginalBill &bill) const
{
    const bool isPublished = bill.status == u"1";
    return bill.billType == BillType::Sale && isPublished && (bill.returnStatus || bill.partyId == partyId);
}

// Whole, or without what stands before its digits.
static bool isNumber(const QString &typed, const QString &number)
{
    if (!number.endsWith(typed, Qt::CaseInsensitive)) return false;
    const qsizetype before = number.size() - typed.size();
    return before == 0 || (typed.front().isDigit() && !number[before - 1].isDigit());
}

QString OriginalBills::returnedNumber() const
{
    const QString typed = m_found.query().startsWith(u'#') ? m_found.query().mid(1) : m_found.query();
    if (typed.isEmpty()) return {};
    const auto isMeant = [&typed](const OriginalBill &bill) {
        return bill.returnStatus && (isNumber(typed, bill.invoiceId) || isNumber(typed, bill.orderId));
    };
    const auto bill = std::ranges::find_if(rows(), isMeant);
    return bill == rows().end() ? QString() : bill->invoiceId.isEmpty() ? bill->orderId : bill->invoiceId;
}

// The slip that the customer brings has no order id, only the invoice number: "#INV-57".
QStringList OriginalBills::searchTextsOf(int row)
{
    const OriginalBill &bill = model()->at(row);
    return {bill.orderId, u'#' + bill.invoiceId, bill.partyName};
}
