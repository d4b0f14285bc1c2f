#include "home/discard_input.h"
#include "business/business_part.h"
#include "core/pages/pages.h"
#include "core/translation_service.h"
#include "dialogs/dialogs.h"

using namespace Qt::StringLiterals;

static QCoro::Task<bool> mayDiscard(bool hasInput)
{
    if (!hasInput) co_return true;
    const QVariantMap question{{u"title"_s, qsTr("discardinput")}, {u"suggestsCancel"_s, true}};
    co_return (co_await dialogs::childPopup(u"ConfirmSheet"_s, question)).toBool();
}

QCoro::Task<bool> mayDiscardInput()
{
    return mayDiscard(Pages::anyHoldsUnsavedInput());
}

QCoro::Task<bool> mayLeaveBusiness()
{
    return mayDiscard(Pages::anyHoldsUnsavedInput() || BusinessPart::anyHoldsUnsavedInput());
}
