#include "cart/save/stored_search.h"
#include "bills/bill_list.h"
#include "bills/get_bill.h"

// A bill without a total may be it: its goods tell.
static bool mayBe(const SentBill &sent, const InvoiceBill &bill)
{
    return sent.isForSame({.businessId = sent.businessId,
                           .type = bill.billType,
                           .partyId = bill.partyId,
                           .mobile = bill.contactNumber,
                           .totalAmount = bill.totalAmount.value_or(sent.totalAmount)});
}

// One that can't be read may hold the same goods.
static QCoro::Task<bool> isIt(SentBill sent, int billId)
{
    const std::optional<Bill> bill = (co_await fetchBill(billId)).bill;
    co_return !bill || (!bill->isCancelled() && areSameGoods(sent.goods, goodsOn(*bill)) &&
                        (!sent.refBillId || sent.refBillId == bill->refBillId));
}

QCoro::Task<StoredSearch> findStored(SentBill sent, QSet<int> others)
{
    StoredSearch search;
    const NewerBills newer = co_await billsAfter(sent.newestEarlier.value_or(INT_MAX), sent.businessId);
    search.isReached = newer.isReached;
    search.isRead = newer.bills.has_value();
    const QList<InvoiceBill> bills = newer.bills.value_or(QList<InvoiceBill>());
    for (auto bill = bills.crbegin(); bill != bills.crend() && !search.found;
         ++bill) // the first one after it
        if (!others.contains(bill->id) && mayBe(sent, *bill) && co_await isIt(sent, bill->id))
            search.found = *bill;
    co_return StoredSearch(search);
}
