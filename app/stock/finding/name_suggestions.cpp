#include "stock/finding/name_suggestions.h"
#include "core/translation_service.h"
#include "dialogs/messages.h"
#include "stock/stock_list.h"

using namespace Qt::StringLiterals;

void ProductAutocompDatum::fields(Fields &json)
{
    json("product_id", productId);
    json("variant_id", variantId);
    json("product_name", productName);
    json("hsn", hsn);
    json("thumbnail", thumbnail);
    json("selling_price", sellingPrice);
    json("name", name);
    json("type", type);
    json("sku", sku);
    json("barcode", barcode);
    json("purchase_price", purchasePrice);
    if (!json.isReading()) return;

    // These two have another name, which counts first.
    QString hsnCode, salePrice;
    json("hsn_code", hsnCode);
    json("sale_price", salePrice);
    if (!hsnCode.isEmpty()) hsn = hsnCode;
    if (!salePrice.isEmpty()) sellingPrice = salePrice;
}

QCoro::Task<bool> NameSuggestions::Product_autocomplete(QString keyword)
{
    if (keyword.trimmed().size() < 3) co_return false;
    show({}, true);
    const QPointer self = this;
    const Reply reply = co_await request(u"Product_autocomplete Api"_s, HttpMethod::get,
                                         u"product/autocomplete"_s, {{u"keyword"_s, keyword}});
    if (!self || reply.outcome() == Reply::Dropped) co_return false;

    if (!reply.succeeded()) utils::showToast(reply.failure(qsTr("productsnotloaded")));
    show(reply.succeeded() ? reply.list<ProductAutocompDatum>("data") : QList<ProductAutocompDatum>(), false);
    co_return reply.succeeded();
}

QStringList NameSuggestions::names() const
{
    QStringList names;
    for (const ProductAutocompDatum &product : m_products)
        names.append(product.name.isEmpty() ? product.productName : product.name);
    return names;
}

QVariantList NameSuggestions::marked() const
{
    QSet<int> own;
    for (const StockListDatum &product : stock->rows())
        own.insert(product.productId);
    QVariantList marked;
    for (qsizetype i = 0; i < m_products.size(); ++i)
        marked.append(
            QVariantMap{{u"name"_s, names().at(i)},
                        {u"note"_s, own.contains(m_products[i].productId) ? qsTr("inyourshop") : QString()}});
    return marked;
}

void NameSuggestions::show(const QList<ProductAutocompDatum> &products, bool loading)
{
    m_products = products;
    m_loading = loading;
    Q_EMIT changed();
}
