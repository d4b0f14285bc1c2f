#include "home/home_state.h"
#include "bills/bill_list.h"
#include "business/add_busines_provider.h"
#include "business/permissions/permission_provider.h"
#include "business/pos_entries.h"
#include "business/read_businesses.h"
#include "core/storage/pref_utils.h"
#include "dialogs/messages.h"
#include "home/dashboard/pos_dashboard.h"
#include "parties/due_party_list.h"
#include "server/raised.h"

HomeState::HomeState(QObject *parent) : QObject(parent)
{
    const AddBusinesProvider *businesses = &appContainer.read(business);
    connect(businesses, &AddBusinesProvider::selectedBusinessChanged, this, &HomeState::changed);
    connect(businesses, &AddBusinesProvider::businessFetchStateChanged, this, &HomeState::changed);
    connect(&appContainer.read(permissionProvider), &PermissionProvider::loadingChanged, this,
            &HomeState::changed);
}

static bool lacksOwnRights()
{
    return PrefUtils::isStaffDevice() && !permissionProvider->devicePermissionLoaded();
}

HomeState::Body HomeState::body() const
{
    if (!business->id()) return business->businessList()->loading() ? Waiting : NoBusiness;
    if (business->selectedBusiness().status != MybusinessDatum::Active) return UnderReview;
    if (lacksOwnRights() || permissionProvider->moduleCatalog().isEmpty())
        return permissionProvider->loading() ? Waiting : NoRights;
    const bool isGranted =
        !PrefUtils::isStaffDevice() || !permittedSubModules(business->selectedBusiness()).isEmpty();
    return isGranted ? Content : NothingGranted;
}

bool HomeState::isOnlyWayOut() const
{
    const auto actions = permittedEntries(PosEntry::Place::QuickAction, business->selectedBusiness());
    return body() != Content || std::ranges::none_of(actions, [](const PosEntry &action) {
               return action.page == QStringLiteral("PosMoreScreen");
           });
}

static QCoro::Task<void> reloadBusinesses()
{
    if (!co_await readBusinesses()) utils::showWarning(business->businessList()->failure());
}

QCoro::Task<void> HomeState::reload()
{
    const Raised refreshing(this, &HomeState::m_refreshing, &HomeState::changed);
    QCoro::Task<void> businesses = reloadBusinesses();
    QCoro::Task<void> catalogue = permissionProvider->ensureModuleCatalogLoaded();
    QCoro::Task<bool> bills = billList->load();
    posDashboard->refresh();
    if (!PrefUtils::isStaffDevice())
        co_await duePartyList->load();
    else if (lacksOwnRights())
        co_await permissionProvider->getSinglepermission(PrefUtils::getdeviceId());
    co_await bills;
    co_await catalogue;
    co_await businesses;
}
