#include "stock/sold_goods.h"

void SoldGoods::takeFrom(StockListDatum &record) const
{
    record.qtyOnHand -= double(baseQty);
    for (Batch &batch : record.batches) {
        const int sold = int(ofBatches.value(batch.batchId));
        batch.qtyRemaining -= sold;
        batch.qtySold += sold;
    }
    for (ImeiDatum &serial : record.imei) // no longer offered, and refused when it is scanned again
        if (serialNumbers.contains(serial.imeiNumber)) serial.status = QStringLiteral("sold");
}
