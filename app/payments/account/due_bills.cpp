#include "payments/account/due_bills.h"
#include "core/formats/money.h"

double dueOf(const InvoiceBill &bill)
{
    if (!bill.countsForParty()) return 0;
    return Money::rounded(std::abs(bill.balanceDueAmount.value_or(0)));
}

QList<InvoiceBill> dueInvoices(const QList<InvoiceBill> &bills)
{
    QList<InvoiceBill> due;
    QSet<int> seen;
    for (const InvoiceBill &bill : bills) {
        if (!seen.contains(bill.id) && dueOf(bill) > 0) due += bill;
        seen += bill.id;
    }
    return due;
}

QList<InvoiceBill> BillsOfTypes::rows() const
{
    QList<InvoiceBill> all;
    for (BillType type : types)
        all += bills->bucket(type)->rows();
    return all;
}

bool BillsOfTypes::any(const std::function<bool(const ListLoader *)> &is) const
{
    return std::ranges::any_of(types, [&](BillType type) { return is(bills->bucket(type)); });
}
