/*
 * Loads the rights, the module catalogue and the businesses of the account, and tells the main
 * screen when it can open. run() goes through this once at the start; catchUp() repeats what is
 * needed whenever the live channel is joined. Both use the same three loaders, and changes in the
 * providers are passed on as changed(), so the properties are read afresh.
 */
#include "shell/main_screen/bootstrap.h"
#include "business/add_busines_provider.h"
#include "business/permissions/permission_provider.h"
#include "core/at_most.h"
#include "core/storage/pref_utils.h"
#include "core/translation_service.h"
#include "server/live/chat_user_list_provider.h"
#include "server/raised.h"

using FetchState = AddBusinesProvider::BusinessFetchState;

static bool lacksOwnRights()
{
    // Only a staff device needs rights of its own; on another this is false, whatever has been
    // loaded.
    return PrefUtils::isStaffDevice() && !permissionProvider->devicePermissionLoaded();
}

static bool lacksCatalogue()
{
    return permissionProvider->moduleCatalog().isEmpty();
}

Bootstrap::Bootstrap(QObject *parent) : QObject(parent)
{
    connect(&appContainer.read(permissionProvider), &PermissionProvider::changed, this, &Bootstrap::changed);
    connect(&appContainer.read(business), &AddBusinesProvider::businessFetchStateChanged, this,
            &Bootstrap::changed);
    connect(&appContainer.read(liveChannel), &ChatUserListProvider::joined, this, &Bootstrap::catchUp);
}

QCoro::Task<void> Bootstrap::run()
{
    using namespace std::chrono_literals;
    // The object may be deleted while the coroutine waits, so its members are touched only after a
    // look at this.
    const QPointer<Bootstrap> self = this;
    permissionProvider->loadCachedDevicePermissionOnly();

    // All are asked for at once, and waited for only where the last run has left nothing.
    const Answer rights = atMost(4s, loadRights());
    const Answer catalogue = atMost(5s, loadCatalogue());
    const Answer businesses = atMost(8s, loadBusinesses());
    // Starting all three before the first wait lets them overlap: one after another, their limits
    // could add up to 4 + 5 + 8 = 17 seconds.
    if (lacksOwnRights()) co_await rights;
    if (lacksCatalogue()) co_await catalogue;
    co_await businesses;
    co_await business->settled();

    if (!self) co_return;
    m_finished = true;
    Q_EMIT changed();
}

void Bootstrap::catchUp()
{
    loadRights(); // those that are here may have been withdrawn, which is told only once
    if (lacksCatalogue()) loadCatalogue();
    if (lacksBusinesses() && business->businessFetchState() != FetchState::Loading) loadBusinesses();
}

bool Bootstrap::loading() const
{
    return m_loading || business->businessFetchState() == FetchState::Loading;
}

bool Bootstrap::lacksBusinesses() const
{
    const auto *list = business->businessList();
    // An empty list isn't enough: an account without businesses, whose list was loaded and didn't
    // fail, lacks nothing.
    return list->count() == 0 && (list->lastFailed() || !list->wasLoaded());
}

bool Bootstrap::lacksRights() const
{
    return lacksOwnRights() || lacksCatalogue();
}

QString Bootstrap::advice() const
{
    // Words of its own name another cause, such as a certificate that was refused.
    const QString failure = business->businessList()->failure();
    return failure.isEmpty() || failure == qsTr("noresponse") ? qsTr("checkinternetretry") : failure;
}

QCoro::Task<void> Bootstrap::loadRights()
{
    // Loaders may overlap, so m_loading is a number and not a flag: the end of one must not hide
    // another that still runs.
    const Raised loading(this, &Bootstrap::m_loading, &Bootstrap::changed);
    if (const QString device = PrefUtils::getdeviceId(); !device.isEmpty())
        co_await permissionProvider->getSinglepermission(device);
}

QCoro::Task<void> Bootstrap::loadCatalogue()
{
    const Raised loading(this, &Bootstrap::m_loading, &Bootstrap::changed);
    co_await permissionProvider->ensureModuleCatalogLoaded();
}

QCoro::Task<void> Bootstrap::loadBusinesses()
{
    const Raised loading(this, &Bootstrap::m_loading, &Bootstrap::changed);
    if (co_await business->MyBusineesList()) business->refresh();
}
