#include "restaurant/kitchen/kitchen_display_datum.h"

void KitchenDisplayTable::fields(Fields &json)
{
    TableHead::fields(json);
    json("guest", guest);
}

void KitchenDisplayDatum::fields(Fields &json)
{
    json.required("id", id);
    json("opened_at", openedAt);
    json("tables", tables);
}
