#include "cart/save/product_rows.h"
#include "core/formats/money.h"
#include "stock/records/record_ids.h"

using namespace Qt::StringLiterals;

static double withoutGst(double price, const DraftLine &line)
{
    return price - utils::gstcalculation_inbuild(line.record().gstPercent, price, true);
}

static QJsonValue idOrBlank(int id)
{
    return isServerId(id) ? QJsonValue(id) : QJsonValue(u""_s);
}

static QJsonArray serialRows(const DraftLine &line)
{
    QJsonArray rows;
    for (const ImeiDatum &serial : line.serials()) {
        const QJsonValue id = serial.id ? idOrBlank(serial.id) : 0; // 0: typed
        rows.append(QJsonObject{{u"imei_id"_s, id}, {u"imei_number"_s, serial.imeiNumber}});
    }
    return rows;
}

static QJsonArray batchRows(const DraftLine &line)
{
    QJsonArray rows;
    for (const LineBatch &batch : line.batches())
        rows.append(QJsonObject{{u"batch_id"_s, idOrBlank(batch.batchId())},
                                {u"batch_number"_s, batch.batchNumber()},
                                {u"qty"_s, batch.selectedQty},
                                {u"unit"_s, batch.selectedUnit},
                                {u"unit_id"_s, sentId(batch.unitId)},
                                {u"base_qty"_s, batch.baseQty()},
                                {u"price"_s, withoutGst(batch.selectedPrice, line)}});
    return rows;
}

static QJsonObject productRow(const DraftLine &line)
{
    const StockListDatum &record = line.record();
    const QString hsn = record.hsn;
    QJsonObject row{{u"stock_id"_s, sentId(line.stockId)},
                    {u"quantity"_s, QString::number(line.quantity())},
                    {u"product_name"_s, record.productName},
                    {u"rate"_s, withoutGst(line.rateForItem(), line)},
                    {u"hsn"_s, hsn.isEmpty() ? QJsonValue() : QJsonValue(hsn)},
                    {u"gst_pct"_s, record.gstPercent},
                    {u"stock_reduce_qty"_s, line.baseQty()},
                    {u"imei_items"_s, serialRows(line)},
                    {u"batch"_s, batchRows(line)}};
    if (isServerId(line.unitId())) row.insert(u"unit_id"_s, line.unitId());
    return row;
}

QJsonArray productsForApi(const BillDraft &draft)
{
    QJsonArray rows;
    for (const DraftLine &line : draft.billItems())
        rows.append(productRow(line));
    return rows;
}
