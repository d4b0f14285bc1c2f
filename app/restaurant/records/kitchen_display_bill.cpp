#include "restaurant/records/kitchen_display_bill.h"

void KitchenDisplayBill::fields(Fields &json)
{
    json("id", id);
    TableBill::fields(json);
    json("kot_batch_id", kotBatchId);
    json("items", items);
    if (!json.isReading()) return;
    isWhole = json.json()[u"items"].toArray().size() == items.size();
    double serversTotal = 0;
    if (!isWhole && reading::read(json.json()[u"total_amount"], serversTotal))
        unreadAmount = serversTotal - totalOf(items);
}
