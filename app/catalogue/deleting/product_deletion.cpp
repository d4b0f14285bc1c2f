#include "catalogue/deleting/product_deletion.h"
#include "business/add_busines_provider.h"
#include "catalogue/form/product_record.h"
#include "core/pages/this_page.h"
#include "core/translation_service.h"
#include "dialogs/dialogs.h"
#include "dialogs/messages.h"
#include "stock/stock_list.h"

using namespace Qt::StringLiterals;

QCoro::Task<bool> Product_Delete(StockListDatum product)
{
    const int shop = business->id();
    const Loading loading = dialogs::showLoading();
    const FormData which{{u"product_id"_s, product.productId},
                         {u"variant_id"_s, product.variantId ? QString::number(product.variantId) : u""_s}};
    const Reply reply = co_await Api::formdatarequest(u"product_delete Api"_s, HttpMethod::delete_,
                                                      u"bussiness/product/delete"_s, which);
    // The answer may have been lost, or another till was faster.
    bool isGone = reply.succeeded();
    if (!isGone && business->id() == shop &&
        (reply.outcome() == Reply::Uncertain || reply.outcome() == Reply::Answered))
        isGone = (co_await readProduct(product.productId, product.stockId)).isGone;
    if (!isGone) {
        utils::showWarning(reply.failure());
        co_return false;
    }

    Util::showSnackBar(qsTr("productdeleted"));
    if (business->id() != shop) co_return true;
    stock->model()->removeIf([&](const StockListDatum &row) {
        return row.productId == product.productId &&
               (!product.variantId || row.variantId == product.variantId);
    });
    if (stock->loading()) stock->refresh(); // what is on its way may still have it
    co_return true;
}

void ProductDeletion::setStockId(int stockId)
{
    if (const StockListDatum *listed = stock->find(stockId)) m_product = *listed;
    Q_EMIT changed();
}

QCoro::Task<void> ProductDeletion::deleteAndClose()
{
    const QPointer self = this;
    const bool isGone = !stockId() || co_await Product_Delete(m_product);
    if (self && isGone) ThisPage::close(this, true);
}
