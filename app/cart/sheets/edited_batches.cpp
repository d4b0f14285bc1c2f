#include "cart/sheets/edited_batches.h"
#include "dialogs/dialogs.h"
#include "stock/stock_list.h"

using namespace Qt::StringLiterals;

QCoro::Task<std::optional<StockListDatum>> editBatches(QPointer<BillDraft> draft, int stockId)
{
    const bool forPurchase = draft && draft->editingBillType() == BillType::Purchase;
    const QVariant edited = co_await dialogs::childbottomsheet(
        u"AddBatchPage"_s, {{u"stockId"_s, stockId}, {u"forPurchase"_s, forPurchase}});
    if (!edited.canConvert<StockListDatum>()) co_return std::nullopt;
    takeEditedBatches(draft, edited.value<StockListDatum>());
    co_return edited.value<StockListDatum>();
}

void takeEditedBatches(BillDraft *draft, const StockListDatum &edited)
{
    stock->model()->update(edited.stockId, [&](StockListDatum &record) { record.batches = edited.batches; });
    const std::optional<DraftLine> line = draft ? draft->line(edited.stockId) : std::nullopt;
    if (!line) return;
    for (const LineBatch &taken : line->batches()) {
        const int most = edited.batch(taken.batchId()) ? line->mostOf(taken) : 0;
        if (taken.selectedQty > most) draft->setBatchQty(edited.stockId, taken.batchId(), most);
    }
}
