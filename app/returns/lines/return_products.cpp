#include "returns/lines/return_products.h"
#include "stock/records/record_ids.h"

using namespace Qt::StringLiterals;

static QJsonArray batchRows(const ReturnLineItem &line)
{
    QJsonArray rows;
    for (const ReturnBatchLine &batch : line.batches)
        if (batch.qty > 0)
            rows.append(QJsonObject{{u"batch_id"_s, sentId(batch.batchId)},
                                    {u"batch_number"_s, batch.batchNumber},
                                    {u"qty"_s, batch.qty},
                                    {u"unit"_s, batch.unit},
                                    {u"price"_s, batch.price}});
    return rows;
}

static QJsonArray serialRows(const ReturnLineItem &line)
{
    QJsonArray rows;
    for (const ReturnImeiLine &imei : line.imeis)
        if (imei.selected)
            rows.append(
                QJsonObject{{u"imei_id"_s, sentId(imei.imeiId)}, {u"imei_number"_s, imei.imeiNumber}});
    return rows;
}

QJsonArray returnProductsForApi(const QList<ReturnLineItem> &lines)
{
    QJsonArray rows;
    for (const ReturnLineItem &line : lines) {
        QJsonObject row{{u"stock_id"_s, sentId(line.stockId)}, {u"product_name"_s, line.productName},
                        {u"quantity"_s, line.returnedText()},  {u"rate"_s, line.rate},
                        {u"gst_pct"_s, line.gstPct},           {u"hsn"_s, u""_s}};
        if (line.isBatchTracked()) row.insert(u"batch"_s, batchRows(line));
        if (line.isImeiTracked()) row.insert(u"imei_items"_s, serialRows(line));
        rows.append(row);
    }
    return rows;
}
