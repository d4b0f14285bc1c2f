#include "cart/scanning/scanned_product.h"
#include "cart/draft/bill_draft.h"
#include "core/translation_service.h"
#include "dialogs/dialogs.h"
#include "dialogs/messages.h"

using namespace Qt::StringLiterals;

// Empty: there is nothing to choose. Goods that arrive are seldom of the batch that is there.
static QString sheetFor(const StockListDatum &record, BillType type)
{
    if (record.hasSerialNumbers()) return u"ItemSerialNo"_s;
    const bool isBatchClear = record.batches.size() == 1 && type != BillType::Purchase;
    return record.trackingType == StockListDatum::Tracking::Batch && !isBatchClear ? u"ItemBatchNo"_s
                                                                                   : QString();
}

ScanOutcome addScannedProduct(BillDraft *draft, int stockId)
{
    const DraftLine line = draft->line(stockId).value();
    const StockListDatum &record = line.record();
    if (const QString sheet = sheetFor(record, draft->editingBillType()); !sheet.isEmpty()) {
        dialogs::childbottomsheet(sheet, {{u"draft"_s, QVariant::fromValue(draft)}, {u"stockId"_s, stockId}});
        return ScanOutcome::SheetOpened;
    }

    const QVariantMap which{{u"name"_s, record.productName}};
    if (!record.hasBatches() || !line.isBatchLine()) {
        if (!draft->updateqty(stockId, true)) return ScanOutcome::Refused;
    } else if (const Batch &batch = record.batches.first();
               !draft->changeBatchQty(stockId, batch.batchId, 1)) {
        utils::showWarning(batch.isExpired == 1 ? qsTr("scanbatchexpired", which)
                                                : qsTr("scanbatchusedup", which));
        return ScanOutcome::Refused;
    }
    Util::showSnackBar(qsTr("scanadded", which));
    return ScanOutcome::Added;
}
