#include "restaurant/kitchen/cancelling.h"
#include "business/add_busines_provider.h"
#include "business/common_provider.h"
#include "core/translation_service.h"
#include "dialogs/dialogs.h"
#include "dialogs/messages.h"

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
    const bool isYes = co_await dialogs::ask({.title = qsTr("kitchencancelquestion"),
                                              .message = item,
                                              .cancel = qsTr("no"),
                                              .suggestsCancel = true});
    co_return isYes && business->id() == asked;
}
