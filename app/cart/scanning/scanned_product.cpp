#include "cart/scanning/scanned_product.h"
#include "cart/draft/bill_draft.h"
#include "core/translation_service.h"
#include "dialogs/messages.h"

using namespace Qt::StringLiterals;

// Null: the user has to choose. Goods that arrive are seldom of the batch that is there.
static const Batch *clearBatch(const DraftLine &line, BillType type)
{
    const QList<Batch> &batches = line.record().batches;
    const bool isClear =
        line.isBatchLine() && batches.size() == 1 && type != BillType::Purchase && !line.needsPrice();
    return isClear ? &batches.first() : nullptr;
}

Addition addScannedProduct(BillDraft *draft, int stockId)
{
    const DraftLine line = draft->line(stockId).value();
    const QVariantMap which{{u"name"_s, line.record().fullName()}};
    if (const Batch *batch = clearBatch(line, draft->editingBillType())) {
        if (!draft->changeBatchQty(stockId, batch->batchId, 1)) {
            utils::showWarning(batch->isExpired == 1 ? qsTr("scanbatchexpired", which)
                                                     : qsTr("scanbatchusedup", which));
            return Addition::Refused;
        }
    } else if (const Addition addition = addOneMore(draft, stockId); addition != Addition::Added) {
        return addition;
    }
    Util::showSnackBar(qsTr("scanadded", which));
    return Addition::Added;
}
