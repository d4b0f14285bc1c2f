#include "cart/save/stored_bill.h"
#include "bills/bill_list.h"
#include "business/add_busines_provider.h"
#include "business/pos_updates.h"
#include "parties/due_party_list.h"
#include "stock/stock_list.h"

using namespace Qt::StringLiterals;

// The server answers with the bill's id, or with a record; the bill's page also finds it by its order id.
void StoredBill::takeIds(const QJsonValue &data)
{
    id = reading::value<QString>(data.isObject() ? data[u"id"] : data);
    orderId = reading::value<QString>(data[u"order_id"]);
    if (id.isEmpty()) id = orderId;
}

QList<SoldGoods> soldGoods(const BillDraft &draft)
{
    QList<SoldGoods> sold;
    for (const DraftLine &line : draft.billItems()) {
        const StockListDatum *record = stock->find(line.stockId);
        sold += line.soldFrom(record ? *record : line.record());
    }
    return sold;
}

void followSave(const StoredBill &bill, const BillTerms &terms)
{
    savedHere += bill.id.toInt();
    PosUpdates::sendInvoiceUpdate(bill.businessId, terms.orderId.isEmpty() ? bill.orderId : terms.orderId);
    if (business->id() != bill.businessId) return;
    bill.sold.isEmpty() ? stock->refresh() : stock->followSale(bill.sold);
    duePartyList->refresh();
    billList->followSave(bill.id.toInt());
}
