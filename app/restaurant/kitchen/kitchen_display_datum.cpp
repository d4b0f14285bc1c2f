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
    json("business_id", businessId);
    json("session_code", sessionCode);
    json("is_merged", isMerged);
    json("status", status);
    json("opened_by", openedBy);
    json("closed_at", closedAt);
    json("createdAt", createdAt);
    json("updatedAt", updatedAt);
}
