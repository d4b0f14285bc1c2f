#include "cart/picker/one_more.h"
#include "cart/draft/bill_draft.h"
#include "core/translation_service.h"
#include "dialogs/dialogs.h"
#include "dialogs/messages.h"

using namespace Qt::StringLiterals;

// Empty: it is only counted.
static QString sheetFor(const DraftLine &line)
{
    return line.isSerialLine() ? u"ItemSerialNo"_s : line.isBatchLine() ? u"ItemBatchNo"_s : QString();
}

Addition addOneMore(BillDraft *draft, int stockId)
{
    const std::optional<DraftLine> line = draft->line(stockId);
    if (!line || draft->locked()) return Addition::Refused;
    if (const QString sheet = sheetFor(*line); !sheet.isEmpty()) {
        dialogs::childbottomsheet(sheet, {{u"draft"_s, QVariant::fromValue(draft)}, {u"stockId"_s, stockId}});
        return Addition::SheetOpened;
    }
    if (!draft->updateqty(stockId, true)) return Addition::Refused;
    if (line->record().trackingType == StockListDatum::Tracking::Batch)
        utils::showToast(qsTr("nobatchbooked", {{"name", line->record().fullName()}}));
    return Addition::Added;
}
