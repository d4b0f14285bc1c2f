#include "stock/records/stock_unit.h"
#include "stock/records/record_ids.h"

void StockUnit::fields(Fields &json)
{
    json("unit_id", unitId);
    json.figure("conversion_qty", conversionQty);
    json("is_base", isBase);
    json.figure("base_qty", baseQty);
    unitName.field(json, "unit_name");
    unitShortName.field(json, "unit_short_name");
    json.required("sale_price", salePrice);
    json.required("purchase_price", purchasePrice);
    json("mrp", mrp);
    if (!unitId)
        unitId = rowIdInstead(unitName.text() + unitShortName.text() + QString::number(conversionQty));
}
