#include "bills/bill_item.h"

void BillIMEIItem::fields(Fields &json)
{
    json("imei_id", imeiId);
    json("imei_number", imeiNumber);
    json("serial_number", serialNumber);
    json("imei_status", imeiStatus);
    json("warranty_expiry", warrantyExpiry);
}

void InvoiceBatch::fields(Fields &json)
{
    json("batch_id", batchId);
    json("batch_number", batchNumber);
    json("batch_qty", batchQty, "qty");
    json("batch_rate", batchRate, "rate");
    json("unit_name", unitName);
    json("unit_short_name", unitShortName);
    json("mfg_date", mfgDate);
    json("expiry_date", expiryDate);
}

void BillItem::fields(Fields &json)
{
    json("id", id);
    json("bill_id", billId);
    json.required("stock_id", stockId);
    json("product_name", productName);
    json("variant_name", variantName);
    json("sku", sku);
    json("hsn_code", hsnCode, "hsn");
    json("unit_name", unitName);
    json("unit_short_name", unitShortName);
    json("is_inventory_manage", isInventoryManage);
    json("createdAt", createdAt);
    json("updatedAt", updatedAt);

    json.required("qty", qty);
    json.required("rate", rate);
    json.tax("gst_pct", gstPct);
    json.tax("gst_amount", gstAmount);
    json.required("total_amount", totalAmount);

    json("item", item);
    json("inovicebatch", inovicebatch);
}

// A row holds the fields of its serial number and its batch among its own.
static std::optional<BillItem> lineOf(const QJsonValue &row)
{
    const auto has = [&row](QStringView id, QStringView name) {
        return (!row[id].isNull() && !row[id].isUndefined()) || !reading::value<QString>(row[name]).isEmpty();
    };
    std::optional<BillItem> line = BillItem::fromJson(row.toObject());
    if (line && has(u"imei_id", u"imei_number")) line->item += reading::value<BillIMEIItem>(row);
    if (line && has(u"batch_id", u"batch_number")) line->inovicebatch += reading::value<InvoiceBatch>(row);
    return line;
}

// A line with batches is shown and counted by them alone, so a row without one stays apart.
static void join(QList<BillItem> &lines, const BillItem &row)
{
    const auto line = std::ranges::find_if(lines, [&row](const BillItem &other) {
        return other.stockId == row.stockId && other.rate == row.rate && other.unitName == row.unitName &&
               other.unitShortName == row.unitShortName &&
               other.inovicebatch.isEmpty() == row.inovicebatch.isEmpty();
    });
    if (line == lines.end()) return lines.append(row);
    line->qty += row.qty;
    line->gstAmount += row.gstAmount;
    line->totalAmount += row.totalAmount;
    line->item += row.item;
    line->inovicebatch += row.inovicebatch;
}

std::optional<QList<BillItem>> groupBillItemsByStockId(const QJsonArray &rows)
{
    QList<BillItem> lines;
    for (const QJsonValue &row : rows) {
        if (row.isObject() && !reading::value<std::optional<int>>(row[u"stock_id"])) continue;
        const std::optional<BillItem> line = lineOf(row);
        if (!line) return std::nullopt;
        join(lines, *line);
    }
    return lines;
}
