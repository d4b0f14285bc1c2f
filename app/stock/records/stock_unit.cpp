#include "stock/records/stock_unit.h"
#include "stock/records/record_ids.h"

// 1, which another server may say as true.
static void markField(Fields &json, const char *key, bool &isMarked)
{
    json(key, isMarked);
    int mark = isMarked;
    json(key, mark);
    isMarked = mark == 1;
}

QString StockUnit::name() const
{
    return unitName.text().isEmpty() ? unitShortName : unitName;
}

void StockUnit::fields(Fields &json)
{
    json("unit_id", unitId);
    json.figure("conversion_qty", conversionQty);
    json("is_base", isBase);
    json.figure("base_qty", baseQty);
    markField(json, "allow_sale", allowSale);
    markField(json, "allow_purchase", allowPurchase);
    markField(json, "is_default_sale", isDefaultSale);
    markField(json, "is_default_purchase", isDefaultPurchase);
    unitName.field(json, "unit_name");
    unitShortName.field(json, "unit_short_name");
    json.required("sale_price", salePrice);
    json.required("purchase_price", purchasePrice);
    json("mrp", mrp);
    if (!unitId)
        unitId = rowIdInstead(unitName.text() + unitShortName.text() + QString::number(conversionQty));
}
