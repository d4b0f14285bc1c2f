#include "bills/card/bill_card.h"
#include "bills/invoice_bill.h"
#include "business/walk_in_name.h"
#include "core/formats/money.h"
#include <QLocale>

static QString firstNameOf(const InvoiceBill &bill)
{
    if (bill.partyId == 0 && bill.partyName == walkInName) return {};
    return bill.partyName.trimmed().section(u' ', 0, 0).toUpper();
}

BillCard BillCard::of(const InvoiceBill &bill)
{
    const bool isPublished = bill.status == u"1";
    const double due = bill.balanceDueAmount.value_or(0);
    return {.orderId = bill.key(),
            .number = bill.invoiceId,
            .name = firstNameOf(bill),
            .contactNumber = bill.contactNumber,
            .date = QLocale::c().toString(bill.invoiceDate, u"dd MMM yyyy"),
            .total = Money::text(bill.totalAmount.value_or(Money::unknown)),
            .due = isPublished && Money::rounded(due) > 0 ? Money::text(due) : QString(),
            .isReturn = ::isReturn(bill.billType),
            .isOwedByShop = ::isOwedByShop(bill.billType),
            .isPublished = isPublished,
            .isDraft = bill.status == u"2",
            .isCancel = bill.isCancelled()};
}
