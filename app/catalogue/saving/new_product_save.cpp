#include "catalogue/saving/new_product_save.h"
#include "business/add_busines_provider.h"
#include "catalogue/saving/saved_product.h"
#include "catalogue/saving/stock_add.h"
#include "core/lists/search_texts.h"
#include "core/translation_service.h"
#include "stock/stock_list.h"
#include "stock/stock_source.h"

using namespace Qt::StringLiterals;

namespace {
struct Search {
    Reply reply;
    std::optional<QList<StockListDatum>> found;
};

QString nameIn(const QJsonObject &fields)
{
    return fields[u"product_name"].toString();
}

QCoro::Task<Search> searchServer(QString name, PosType type)
{
    const int shop = business->id();
    const ListSource source = askedFor(type, stockSource(shop, name));
    const Reply reply = co_await source.ask(1);
    const std::optional<QJsonArray> entries = source.entries(reply);
    if (business->id() != shop) co_return Search{.reply = Reply(Reply::Dropped, {})};
    if (!entries) co_return Search{.reply = reply.succeeded() ? Reply() : reply};
    co_return Search{reply, reading::value<QList<StockListDatum>>(*entries)};
}

QCoro::Task<Search> searchServer(QString name)
{
    Search search = co_await searchServer(name, PosType::Till);
    if (!search.found || !stock->tellsTablesApart()) co_return search;
    const Search ofTables = co_await searchServer(name, PosType::Tables);
    if (!ofTables.found) co_return ofTables;
    *search.found += *ofTables.found;
    co_return search;
}

QSet<int> namesakesIn(const QList<StockListDatum> &products, const QString &name)
{
    QSet<int> ids;
    for (const StockListDatum &product : products)
        if (SearchTexts::folded(product.productName) == SearchTexts::folded(name))
            ids.insert(product.stockId);
    return ids;
}

// Puts it into the stock list and gives it. Nothing: it is not among them. Another till may have added one of
// the same name, hardly at the same price, of which the server may keep fewer decimals.
std::optional<StockListDatum> takeIfSaved(const Search &search, const QJsonObject &sent,
                                          const QSet<int> &before)
{
    const QList<StockListDatum> products = search.found.value_or(QList<StockListDatum>());
    const QSet<int> added = namesakesIn(products, nameIn(sent)) - before;
    for (const StockListDatum &product : products) {
        if (!added.contains(product.stockId) ||
            std::abs(product.salePrice.value_or(0) - reading::value<double>(sent[u"sale_price"])) >= 0.01)
            continue;
        putIntoStock(product);
        return product;
    }
    return std::nullopt;
}

Reply saved(const StockListDatum &product)
{
    return Reply(Reply::Answered, QJsonObject{{u"status"_s, true},
                                              {u"message"_s, qsTr("productsaved")},
                                              {u"data"_s, QJsonObject{{u"stock"_s, product.toJson()}}}});
}
} // namespace

// Only with what has changed since: the product may be on sale already, and its first quantity be old.
QCoro::Task<Reply> NewProductSave::complete(StockListDatum product, Try arrived, QJsonObject fields,
                                            QStringList pictures)
{
    for (const QString &key : arrived.fields.keys())
        if (fields.value(key) == arrived.fields.value(key)) fields.remove(key);
    pictures.removeIf([&](const QString &file) { return arrived.pictures.contains(file); });
    if (fields.isEmpty() && pictures.isEmpty()) co_return saved(product);

    FormData form(fields);
    addPictures(form, pictures, !arrived.pictures.isEmpty());
    co_return co_await StockAdd(product.stockId, form);
}

QCoro::Task<Reply> NewProductSave::save(QJsonObject fields, QStringList pictures)
{
    const QPointer self = this;
    if (m_unanswered) { // it may have arrived since
        const Try earlier = *m_unanswered;
        const Search search = co_await searchServer(nameIn(earlier.fields));
        if (!search.found) co_return Reply(search.reply);
        if (const auto product = takeIfSaved(search, earlier.fields, earlier.namesakes))
            co_return co_await complete(*product, earlier, fields, pictures);
    }

    Try sent{fields, pictures, namesakesIn(stock->rows(), nameIn(fields))};
    if (!stock->complete()) {
        const Search search = co_await searchServer(nameIn(fields));
        if (!search.found) co_return Reply(search.reply);
        sent.namesakes = namesakesIn(*search.found, nameIn(fields));
    }
    FormData form(fields);
    addPictures(form, pictures, false);
    const Reply reply = co_await StockAdd(0, form);
    if (reply.outcome() != Reply::Uncertain) co_return Reply(reply);

    if (self) m_unanswered = sent;
    const Search search = co_await searchServer(nameIn(fields));
    const std::optional<StockListDatum> product = takeIfSaved(search, fields, sent.namesakes);
    co_return product ? saved(*product) : reply;
}
