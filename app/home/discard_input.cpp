#include "home/discard_input.h"
#include "core/pages/pages.h"
#include "core/translation_service.h"
#include "dialogs/dialogs.h"

using namespace Qt::StringLiterals;

QCoro::Task<bool> mayDiscardInput()
{
    if (!Pages::anyHoldsUnsavedInput()) co_return true;
    const QVariantMap question{{u"title"_s, qsTr("discardinput")}, {u"suggestsCancel"_s, true}};
    co_return (co_await dialogs::childPopup(u"ConfirmSheet"_s, question)).toBool();
}
