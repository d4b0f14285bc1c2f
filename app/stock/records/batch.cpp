#include "stock/records/batch.h"
#include "stock/finding/found.h"
#include "stock/records/record_ids.h"

const StockUnit *Batch::pricingFor(int unitId) const
{
    return found(unitPricing, &StockUnit::unitId, unitId);
}

void Batch::fields(Fields &json)
{
    json("batch_id", batchId);
    json("qty_received", qtyReceived);
    json("qty_sold", qtySold);
    json.figure("qty_remaining", qtyRemaining);
    json("received_unit_id", receivedUnitId);
    json("is_expired", isExpired);
    json("is_expiring_soon", isExpiringSoon);
    json("days_to_expiry", daysToExpiry);
    json("batch_number", batchNumber);
    json("mfg_date", mfgDate);
    json("expiry_date", expiryDate);
    if (!batchId) batchId = rowIdInstead(batchNumber + expiryDate.toString(Qt::ISODate));
    json.required("sale_price", salePrice);
    json.required("purchase_price", purchasePrice);
    json("mrp", mrp);
    json("unit_pricing", unitPricing);
}
