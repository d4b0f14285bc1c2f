#include "restaurant/records/kitchen_display_bill.h"

void KitchenDisplayBill::fields(Fields &json)
{
    json("id", id);
    json("order_id", orderId);
    kitchenStatusField(json, kitchenStatus);
    json("items", items);
}
