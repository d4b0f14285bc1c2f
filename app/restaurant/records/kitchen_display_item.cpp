#include "restaurant/records/kitchen_display_item.h"
#include "business/product_name.h"
#include "core/formats/money.h"
#include "restaurant/order/order_line.h"

using namespace Qt::StringLiterals;

void KitchenDisplayItem::fields(Fields &json)
{
    json.required("id", id);
    json("stock_id", stockId);
    json("unit_id", unitId);
    json("product_name", productName);
    json("variant_name", variantName);
    json.required("qty", qty);
    json.required("rate", rate);
    if (json.isReading()) totalAmount = qty * rate;
    json("total_amount", totalAmount);
    json("iskot_allow", iskotAllow);
    json("description", description);
    kitchenStatusField(json, kitchenStatus);
    json("createdAt", createdAt);
    json("updatedAt", updatedAt);
    json("bill_id", billId);
    json("sku", sku);
    json("hsn_code", hsnCode);
    json("gst_pct", gstPct);
    json("gst_amount", gstAmount);
    json("imei_id", imeiId);
    json("batch_id", batchId);
    json("kot_batch_id", kotBatchId);
    json("kot_batch_description", kotBatchDescription);
}

std::optional<KitchenDisplayItem> KitchenDisplayItem::fromSent(QJsonObject line)
{
    int iskotAllow = 1; // in doubt the cook sees it
    reading::read(line.value(u"iskot_allow"), iskotAllow);
    line.insert(u"iskot_allow"_s, iskotAllow);
    static int lastLocalId = 0;
    line.insert(u"id"_s, --lastLocalId);
    return fromJson(line);
}

QString KitchenDisplayItem::name() const
{
    return fullProductName(productName, variantName);
}

QString KitchenDisplayItem::nameWithUnit() const
{
    OrderLine line = OrderLine::fromMenu({stockId, unitId}).value_or(OrderLine());
    line.productName = productName;
    line.variantName = variantName;
    return line.name();
}

QString KitchenDisplayItem::totalText() const
{
    return Money::rupees(totalAmount);
}

QString KitchenDisplayItem::text() const
{
    return dishText(qty, nameWithUnit());
}

double totalOf(const QList<KitchenDisplayItem> &lines)
{
    double total = 0;
    for (const KitchenDisplayItem &line : lines)
        if (!line.isCancelled()) total += line.totalAmount;
    return total;
}
