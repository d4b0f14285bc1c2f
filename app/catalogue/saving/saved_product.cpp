#include "catalogue/saving/saved_product.h"
#include "stock/stock_list.h"

using namespace Qt::StringLiterals;

// The saved product, in the words of a stock record. Some of its values lie beside its "stock".
static QJsonObject asStockRecord(QJsonObject saved)
{
    QJsonObject record = saved.take(u"stock").toObject();
    const auto fillIn = [&](const QString &key, const QJsonValue &value) {
        const QJsonValue own = record.value(key);
        if ((own.isUndefined() || own.isNull()) && !value.isUndefined()) record.insert(key, value);
    };
    for (const QString &key : {u"product_name"_s, u"product_type"_s, u"tracking_type"_s, u"units"_s,
                               u"thumbnail"_s, u"batches"_s, u"imei"_s, u"label"_s})
        fillIn(key, saved.value(key));
    fillIn(u"stock_id"_s, record.value(u"id"));
    fillIn(u"qty_on_hand"_s, record.value(u"qty"));
    fillIn(u"sale_price"_s, record.take(u"CustomsalePrice"));
    fillIn(u"purchase_price"_s, record.take(u"CustomsalepurchasePrice"));
    if (const QJsonValue label = record.value(u"label"); label.isObject())
        record.insert(u"label"_s, QJsonArray{label});
    return record;
}

// Under a wrong id the product would not be found again, so those that are known stay.
static std::optional<StockListDatum> readOver(const StockListDatum *old, const QJsonObject &saved)
{
    if (!saved.value(u"stock").isObject()) return std::nullopt;
    QJsonObject json = old ? old->toJson() : QJsonObject();
    QJsonObject news = asStockRecord(saved);
    if (old)
        for (const QString &id : {u"stock_id"_s, u"product_id"_s, u"variant_id"_s})
            news.remove(id);
    for (auto i = news.begin(); i != news.end(); ++i)
        json.insert(i.key(), i.value());

    const std::optional<StockListDatum> record = StockListDatum::fromJson(json);
    return record && record->productId && record->hasAllRowsOf(json) ? record : std::nullopt;
}

std::optional<StockListDatum> savedProduct(const Reply &reply, int stockId)
{
    return readOver(stock->find(stockId), reply.content()[u"data"].toObject());
}

std::optional<StockListDatum> takeSavedProduct(const Reply &reply, int stockId)
{
    const auto record = savedProduct(reply, stockId);
    if (record)
        putIntoStock(*record);
    else
        stock->refresh();
    return record;
}

void putIntoStock(const StockListDatum &record)
{
    const bool isListed = stock->model()->update(record.stockId, [&](StockListDatum &old) { old = record; });
    if (!isListed && stock->wasLoaded()) stock->model()->insert(0, record);
    if (stock->loading()) stock->refresh(); // what is on its way may be older
}
