#include "stock/stock_unit.h"
#include "stock/unless_absent.h"

void StockUnit::fields(Fields &json)
{
    json.required("unit_id", unitId);
    requiredUnlessAbsent(json, "conversion_qty", conversionQty);
    json("is_base", isBase);
    requiredUnlessAbsent(json, "base_qty", baseQty);
    unitName.field(json, "unit_name");
    unitShortName.field(json, "unit_short_name");
    json.required("sale_price", salePrice);
    json.required("purchase_price", purchasePrice);
    json("mrp", mrp);
}
