#include "bills/card/party_bill_card.h"
#include "bills/invoice_bill.h"
#include "core/formats/money.h"

using namespace Qt::StringLiterals;

QString dayOnCard(QDate day)
{
    return day.isValid() ? day.toString(u"dd/MM/yyyy") : u"—"_s;
}

static QString textOf(std::optional<double> amount)
{
    return Money::text(amount.value_or(Money::unknown));
}

PartyBillCard PartyBillCard::of(const InvoiceBill &bill)
{
    const double due = Money::rounded(bill.balanceDueAmount.value_or(0));
    return {.billId = bill.id,
            .key = bill.key(),
            .number = bill.number(),
            .secondNumber = bill.secondNumber(),
            .walkInCustomer = bill.walkInCustomer(),
            .date = dayOnCard(bill.invoiceDate),
            .total = textOf(bill.totalAmount),
            .due = bill.countsForParty() && due > 0 ? Money::text(due) : QString(),
            .received = textOf(bill.receivedAmount ? bill.receivedAmount : bill.paidAmount),
            .isOwedByShop = ::isOwedByShop(bill.billType),
            .isPaid = bill.status == u"1",
            .isDue = bill.status == u"2",
            .canBePaid = bill.status == u"2" && bill.needSettlement == 2};
}
