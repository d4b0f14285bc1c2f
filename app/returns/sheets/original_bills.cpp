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
    m_found.setFilter([this](int row) { return offers(model()->at(row)); });
    connect(&m_found, &RowSearch::queryChanged, this, &OriginalBills::returnedNumberChanged);
    connect(this, &ListLoader::stateChanged, this, &OriginalBills::returnedNumberChanged);
}

bool OriginalBills::keeps(const OriginalBill &bill) const
{
    return bill.billType == BillType::Sale && bill.status == u"1"; // published
}

// The slip that is brought back may be another party's: without it, the same digits would find a wrong bill.
bool OriginalBills::offers(const OriginalBill &bill) const
{
    return !bill.returnStatus && (bill.partyId == partyId || isLookedFor(bill));
}

// Whole, or without what stands before its digits.
static bool isNumber(const QString &typed, const QString &number)
{
    if (!number.endsWith(typed, Qt::CaseInsensitive)) return false;
    const qsizetype before = number.size() - typed.size();
    return before == 0 || (typed.front().isDigit() && !number[before - 1].isDigit());
}

bool OriginalBills::isLookedFor(const OriginalBill &bill) const
{
    const QString typed = m_found.query().startsWith(u'#') ? m_found.query().mid(1) : m_found.query();
    return !typed.isEmpty() && (isNumber(typed, bill.invoiceId) || isNumber(typed, bill.orderId));
}

QString OriginalBills::returnedNumber() const
{
    const auto bill = std::ranges::find_if(
        rows(), [this](const OriginalBill &bill) { return bill.returnStatus && isLookedFor(bill); });
    return bill == rows().end() ? QString() : bill->invoiceId.isEmpty() ? bill->orderId : bill->invoiceId;
}

int OriginalBills::meantRow() const
{
    int meant = -1;
    for (int row = 0; row < m_found.count(); ++row) {
        if (!isLookedFor(rows().at(m_found.sourceRow(row)))) continue;
        if (meant >= 0) return -1;
        meant = row;
    }
    return meant;
}

// The slip that the customer brings has no order id, only the invoice number: "#INV-57".
QStringList OriginalBills::searchTextsOf(int row)
{
    const OriginalBill &bill = model()->at(row);
    return {bill.orderId, u'#' + bill.invoiceId, bill.partyName};
}
