#include "shell/main_screen/root_screen.h"
#include "business/add_busines_provider.h"
#include "business/permissions/permission_provider.h"
#include "business/pos_entries.h"
#include "core/storage/pref_utils.h"

using namespace Qt::StringLiterals;

static bool mayUsePointOfSale()
{
    return std::ranges::any_of(permissionProvider->devicePermission(), [](const ModulePermission &module) {
        return module.moduleId == "1"_L1 && module.allow;
    });
}

RootScreen resolveRoot()
{
    if (!PrefUtils::isStaffDevice() || !permissionProvider->devicePermissionLoaded())
        return RootScreen::dashboard;
    if (!mayUsePointOfSale()) return RootScreen::noAuthorized;

    const MybusinessDatum &selected = business->selectedBusiness();
    if (!business->id() || selected.status != MybusinessDatum::Active) return RootScreen::dashboard;
    const QList<int> permitted = permittedSubModules(selected);
    if (permitted == QList<int>{PermissionProvider::Tables}) return RootScreen::tables;
    if (permitted == QList<int>{PermissionProvider::KitchenDisplay}) return RootScreen::kitchen;
    return RootScreen::dashboard;
}
