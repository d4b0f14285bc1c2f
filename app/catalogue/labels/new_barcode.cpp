/*
 * Gives a product a barcode if it has none. giveBarcode first reads the product afresh: a code
 * found there is only taken over into the stock list, and otherwise storeNewCode makes one and
 * saves it. Both compare the business id with the one at the start after waiting, so that a late
 * reply doesn't change the stock of another business.
 */
#include "catalogue/labels/new_barcode.h"
#include "business/add_busines_provider.h"
#include "catalogue/codes/sku.h"
#include "catalogue/form/product_record.h"
#include "catalogue/labels/barcode_label.h"
#include "catalogue/saving/saved_product.h"
#include "catalogue/saving/stock_add.h"
#include "stock/sticker_selection.h"
#include "stock/stock_list.h"

using enum NewBarcode;

static QCoro::Task<NewBarcode> storeNewCode(int shop, int stockId)
{
    // A save that got no answer may still arrive: the next one has to say the same.
    QString code = stickerSelection->generatedBarcode(stockId);
    if (code.isEmpty()) code = co_await generateSku();
    if (code.isEmpty() || business->id() != shop) co_return NoAnswer;
    stickerSelection->setGeneratedBarcode(stockId, code);

    const Reply reply = co_await StockAdd(stockId, {{"barcode", code}});
    if (business->id() != shop) co_return NoAnswer;
    // Only an answered refusal is Refused. After any other failure it is open whether the code was
    // stored.
    if (!reply.succeeded()) co_return reply.outcome() == Reply::Answered ? Refused : NoAnswer;
    stock->model()->update(stockId, [&](StockListDatum &product) { // the reply may lack its record
        if (product.barcode.trimmed().isEmpty()) product.barcode = code;
    });
    co_return Stored;
}

QCoro::Task<NewBarcode> giveBarcode(int stockId)
{
    const StockListDatum *listed = stock->find(stockId);
    if (!listed) co_return Refused;
    const int shop = business->id();
    // The pointer into the stock list isn't used after this wait, as the list may have changed by
    // then.
    const FreshProduct fresh = co_await readProduct(listed->productId, stockId);
    if (business->id() != shop) co_return NoAnswer;
    if (!fresh.record) co_return fresh.isGone ? Refused : NoAnswer;

    if (BarcodeLabel::codeOf(fresh.record->listed).isEmpty()) co_return co_await storeNewCode(shop, stockId);
    putIntoStock(fresh.record->listed);
    co_return Stored;
}
