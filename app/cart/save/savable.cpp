#include "cart/save/savable.h"
#include "cart/draft/bill_draft.h"
#include "cart/picker/one_more.h"
#include "core/translation_service.h"
#include "dialogs/messages.h"

bool isSavable(BillDraft &draft, const BillTerms &terms)
{
    const bool isEmpty =
        terms.productsOverride ? terms.productsOverride->isEmpty() : draft.billItems().isEmpty();
    if (isEmpty) Util::showSnackBar(qsTr("addoneitem"));
    if (isEmpty || !draft.additionalCharges()->requireNames()) return false;
    if (!terms.party && !draft.hasParty()) {
        Util::showSnackBar(qsTr("selectaparty"));
        return false;
    }
    if (draft.requireQuantities()) return true;
    const QuantityPlace refused = draft.places(&DraftLine::isRefused).first();
    if (draft.line(refused.stockId)->isSerialLine()) {
        draft.setBillQty(refused.stockId,
                         int(draft.quantityAt(refused))); // so many are meant, if he adds none
        addOneMore(&draft, refused.stockId);
    }
    return false;
}
