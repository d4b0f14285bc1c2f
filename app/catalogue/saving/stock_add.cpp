#include "catalogue/saving/stock_add.h"
#include "business/add_busines_provider.h"
#include "catalogue/saving/saved_product.h"
#include "core/translation_service.h"
#include "server/api.h"
#include "stock/records/record_ids.h"
#include "stock/stock_list.h"
#include <QJsonDocument>

using namespace Qt::StringLiterals;

// The answer may leave out what is empty by now, and the till would go on showing the old picture, and
// finding the product by its old code.
static void dropEmptied(int stockId, const FormData &form)
{
    const QMap<QString, QString> sent(std::map(form.fields().begin(), form.fields().end()));
    const auto isEmptied = [&sent](const QString &key) { return sent.contains(key) && sent[key].isEmpty(); };
    const QJsonArray removed = QJsonDocument::fromJson(sent[u"remove_images"_s].toUtf8()).array();
    stock->model()->update(stockId, [&](StockListDatum &product) {
        if (isEmptied(u"variant_name"_s)) product.variantName.clear();
        if (isEmptied(u"sku"_s)) product.sku.clear();
        if (isEmptied(u"barcode"_s)) product.barcode.clear();
        if (isEmptied(u"hsn"_s)) product.hsn = {};
        if (removed.contains(product.thumbnail)) product.thumbnail.clear();
    });
}

QCoro::Task<Reply> StockAdd(int stockId, FormData form)
{
    const int shop = business->id();
    if (stockId && !isServerId(stockId))
        co_return Reply(Reply::Answered,
                        QJsonObject{{u"status"_s, false}, {u"message"_s, qsTr("productwithoutnumber")}});
    form.add(stockId ? u"stock_id"_s : u"shop_id"_s, stockId ? stockId : shop);
    const Reply reply =
        co_await Api::formdatarequest(u"StockAdd Api"_s, stockId ? HttpMethod::patch : HttpMethod::post,
                                      stockId ? u"product/stock/meta"_s : u"product/add-stock"_s, form);
    if (reply.succeeded() && business->id() == shop) {
        dropEmptied(stockId, form);
        takeSavedProduct(reply, stockId);
    }
    co_return Reply(reply);
}

void addPictures(FormData &form, QStringList files, bool hasThumbnail)
{
    if (!files.isEmpty() && !hasThumbnail) form.addFile(u"thumbnail"_s, files.takeFirst());
    for (const QString &file : std::as_const(files))
        form.addFile(u"images"_s, file);
}
