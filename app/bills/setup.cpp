#include "bills/bill_list.h"
#include "business/pos_updates.h"

using namespace Qt::StringLiterals;

// A bill that is not in the list yet comes with the reload.
static void followStatus(const QJsonObject &update)
{
    const QString orderId = reading::value<QString>(update[u"order_id"]);
    const QString status = reading::value<QString>(update[u"status"]);
    if (update[u"action"] != u"invoice_update"_s || orderId.isEmpty() || status.isEmpty()) return;
    const auto bill = std::ranges::find(billList->rows(), orderId, &InvoiceBill::orderId);
    if (bill != billList->rows().end())
        billList->model()->update(bill->id, [&](InvoiceBill &row) { row.status = status; });
}

void setUpBills()
{
    PosUpdates::onUpdate(followStatus);
    PosUpdates::onReload([] { billList->refresh(); },
                         {u"invoice_update"_s, u"settlebill"_s, u"settlement_done"_s});
}
