#pragma once
#include "bills/party_bills.h"

// What can still be paid on a bill of a party's list: nothing on a cancelled one, and never less than
// nothing.
double dueOf(const InvoiceBill &bill);

// Those of them on which something can be paid, each once and in their order.
QList<InvoiceBill> dueInvoices(const QList<InvoiceBill> &bills);

// The bills of some types that a party has, as one list. What is reckoned from them is right only while they
// are `known()`.
struct BillsOfTypes {
    PartyBills *bills;
    QList<BillType> types;

    QList<InvoiceBill> rows() const;
    bool known() const { return !any(std::not_fn(&ListLoader::isWhole)); }
    bool failed() const { return any(&ListLoader::lastFailed); }
    bool loading() const { return any(&ListLoader::loading); }

private:
    bool any(const std::function<bool(const ListLoader *)> &is) const;
};
