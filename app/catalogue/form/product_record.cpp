#include "catalogue/form/product_record.h"
#include "business/add_busines_provider.h"
#include "core/translation_service.h"
#include "stock/records/record_ids.h"
#include "stock/stock_list.h"
#include "stock/stock_page.h"

using namespace Qt::StringLiterals;

static int fixedListsOf(const StockListDatum &product)
{
    const auto lacksId = [](const StockUnit &unit) { return !isServerId(unit.unitId); };
    const bool units = std::ranges::any_of(product.units, lacksId);
    const bool batches = std::ranges::any_of(product.batches, [&](const Batch &batch) {
        return !isServerId(batch.batchId) || std::ranges::any_of(batch.unitPricing, lacksId);
    });
    const bool serials = std::ranges::any_of(
        product.imei, [](const ImeiDatum &piece) { return !piece.isSold() && !isServerId(piece.id); });
    return (units ? ProductRecord::Units : 0) | (batches ? ProductRecord::Batches : 0) |
           (serials ? ProductRecord::SerialNumbers : 0);
}

std::optional<ProductRecord> ProductRecord::fromJson(const QJsonObject &json)
{
    const std::optional<StockListDatum> listed = StockListDatum::fromJson(json);
    if (!listed || !listed->hasAllRowsOf(json)) return std::nullopt;

    ProductRecord record{.listed = *listed, .fixedLists = fixedListsOf(*listed)};
    Fields read(json);
    read("description", record.description);
    read("images", record.images);
    read("sale_discount", record.saleDiscount);
    read("wholesale_price", record.wholesalePrice);
    read("min_wholesale_qty", record.minWholesaleQty);
    read("menu_label_id", record.menuLabelId);
    read("units", record.units);
    return record;
}

static std::optional<FreshProduct> foundIn(const QJsonArray &products, int stockId)
{
    for (const QJsonValue &product : products)
        if (StockListDatum::stockIdIn(product.toObject()) == stockId)
            return FreshProduct{ProductRecord::fromJson(product.toObject()), qsTr("wentwrong")};
    return std::nullopt;
}

static QCoro::Task<std::optional<FreshProduct>> findByName(QString name, int stockId)
{
    const ListSource source = askedFor(stock->typeOf(stockId), stockSource(business->id(), name));
    const Reply reply = co_await source.ask(1);
    co_return foundIn(source.entries(reply).value_or(QJsonArray()), stockId);
}

// A server that doesn't know the filter sends the whole list. Then the product is gone only if none of its
// pages has it; in a large shop its name is a short cut.
QCoro::Task<FreshProduct> readProduct(int productId, int stockId)
{
    const auto isOther = [productId](const QJsonValue &product) {
        return reading::value<int>(product[u"product_id"]) != productId;
    };
    const StockListDatum *listed = stock->find(stockId);
    const QString name = listed ? listed->productName : QString();
    ListSource source = askedFor(stock->typeOf(stockId), stockSource(business->id()));
    source.parameters.insert(u"product_id"_s, QString::number(productId));
    ListPages pages;
    for (int page = 1, total = 0;; ++page) {
        const Reply reply = co_await askForStockPage(source, page, total);
        const auto [products, hasNext] = pages.take(source, page, reply);
        if (!products) co_return FreshProduct{.failure = reply.failure()};
        if (const auto found = foundIn(*products, stockId)) co_return *found;
        if (!std::ranges::any_of(*products, isOther) || !hasNext)
            co_return FreshProduct{.failure = qsTr("productgone"), .isGone = true};
        if (page == 1 && !name.isEmpty())
            if (const auto found = co_await findByName(name, stockId)) co_return *found;
        total = source.total(reply);
    }
}
