/*
 * Connects the business part to the rest of the program: live events get their handlers, unsaved
 * input gets its check, a session that is ready loads the super-categories, and one that ends
 * resets the businesses, categories, saving and rights.
 */
#include "business/add_busines_provider.h"
#include "business/business_part.h"
#include "business/categories/business_categories.h"
#include "business/permissions/permission_provider.h"
#include "business/pos_updates.h"
#include "business/read_businesses.h"
#include "business/saving/business_save.h"
#include "core/storage/pref_utils.h"
#include "core/unfinished_work.h"
#include "server/live/live_events.h"
#include "server/session.h"

static QCoro::Task<void> permission_update_handel(QJsonObject payload)
{
    const QString device = reading::value<QString>(payload["device_id"]);
    // An event without an id is passed over too: otherwise it would match a device whose own id is
    // still empty.
    if (device.isEmpty() || device != PrefUtils::getdeviceId()) co_return;
    if (business->businessList()->rows().isEmpty()) co_await readBusinesses();
    co_await permissionProvider->getSinglepermission(device);
}

void setUpBusiness()
{
    UnfinishedWork::countAsUnsaved(BusinessPart::anyHoldsUnsavedInput);
    LiveEvents::on("permission_update", permission_update_handel);
    LiveEvents::on("pos_update", PosUpdates::receive);
    Session::onReady([] { businessCategories->superCategories()->loadOnce(); });
    Session::onEnd([] { business->reset(); });
    Session::onEnd([] { businessCategories->reset(); });
    Session::onEnd([] { businessSave->reset(); });
    Session::onEnd([] { permissionProvider->resetPermissionState(); });
}
