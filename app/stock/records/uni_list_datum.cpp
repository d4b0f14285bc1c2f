#include "stock/records/uni_list_datum.h"

// On only as the number 1.
static void switchField(Fields &json, const char *key, bool &isOn)
{
    int number = isOn;
    json.exact(key, number);
    isOn = number == 1;
}

void UniListDatum::fields(Fields &json)
{
    json.required("id", id);
    json("mapping_id", mappingId);
    json("unit_name", unitName);
    json("unit_code", unitCode);
    json("category", category);
    switchField(json, "is_decimal", isDecimal);
    switchField(json, "is_system", isSystem);
    switchField(json, "is_active", isActive);
    switchField(json, "is_for_service", isForService);
    switchField(json, "is_for_product", isForProduct);
    json("createdAt", createdAt);
    json("updatedAt", updatedAt);
}
