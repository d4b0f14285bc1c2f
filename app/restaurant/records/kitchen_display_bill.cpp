#include "restaurant/records/kitchen_display_bill.h"

void KitchenDisplayBill::fields(Fields &json)
{
    json("id", id);
    TableBill::fields(json);
    json("kot_batch_id", kotBatchId);
    json("items", items);
    if (json.isReading()) isWhole = json.json()[u"items"].toArray().size() == items.size();
}
