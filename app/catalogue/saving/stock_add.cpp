#include "catalogue/saving/stock_add.h"
#include "business/add_busines_provider.h"
#include "catalogue/saving/saved_product.h"
#include "core/translation_service.h"
#include "server/api.h"
#include "stock/records/record_ids.h"
#include "stock/stock_list.h"

using namespace Qt::StringLiterals;

// The answer may leave out what is empty by now, and the till would go on finding the product by its old
// code.
static void emptyCodes(int stockId, const FormData &form)
{
    const auto isEmptied = [&form](const QString &key) { return form.fields().contains({key, QString()}); };
    stock->model()->update(stockId, [&](StockListDatum &product) {
        if (isEmptied(u"barcode"_s)) product.barcode.clear();
        if (isEmptied(u"sku"_s)) product.sku.clear();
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
        emptyCodes(stockId, form);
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
