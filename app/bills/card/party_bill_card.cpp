#include "bills/card/party_bill_card.h"
#include "bills/figures/bill_lines.h"
#include "bills/invoice_bill.h"
#include "core/formats/money.h"

using namespace Qt::StringLiterals;

QString dayOnCard(QDate day)
{
    return day.isValid() ? day.toString(u"dd/MM/yyyy") : u"—"_s;
}

static QString wholeRupees(std::optional<double> amount)
{
    return amount ? QString::number(qRound64(*amount)) : Money::text(Money::unknown);
}

PartyBillCard PartyBillCard::of(const InvoiceBill &bill)
{
    const double due = Money::rounded(bill.balanceDueAmount.value_or(0));
    return {.billId = bill.id,
            .key = bill.key(),
            .number = bill.number(),
            .secondNumber = bill.secondNumber(),
            .date = dayOnCard(bill.invoiceDate),
            .total = decimalText(bill.totalAmount.value_or(Money::unknown)),
            .due = bill.countsForParty() && due > 0 ? decimalText(due) : QString(),
            .received = wholeRupees(bill.receivedAmount ? bill.receivedAmount : bill.paidAmount),
            .isPaid = bill.status == u"1",
            .isDue = bill.status == u"2",
            .canBePaid = bill.status == u"2" && bill.needSettlement == 2};
}
