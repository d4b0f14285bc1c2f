#include "restaurant/kitchen/cancelling.h"
#include "business/add_busines_provider.h"
#include "business/common_provider.h"
#include "core/translation_service.h"
#include "dialogs/dialogs.h"
#include "dialogs/messages.h"

using namespace Qt::StringLiterals;

QCoro::Task<bool> isCancellingAllowed()
{
    const int asked = business->id();
    const Loading loading = dialogs::showLoading();
    co_await tillSettings->posSettings()->getpossetting();
    loading.close();
    if (business->id() != asked) co_return false;
    const bool isAllowed = tillSettings->posSettings()->isOn(PosSettings::DeleteFromKitchen);
    if (!isAllowed) Util::showSnackBar(qsTr("kitchencancelisoff"));
    co_return isAllowed;
}

QCoro::Task<bool> askToCancel(QString item)
{
    const int asked = business->id();
    if (!co_await isCancellingAllowed()) co_return false;
    const QVariantMap question{{u"title"_s, qsTr("kitchencancelquestion")},
                               {u"message"_s, item},
                               {u"suggestsCancel"_s, true},
                               {u"cancel"_s, qsTr("no")}};
    const bool isYes = (co_await dialogs::childPopup(u"ConfirmSheet"_s, question)).toBool();
    co_return isYes && business->id() == asked;
}
