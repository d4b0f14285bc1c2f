#pragma once
#include "business/add_busines_provider.h"
#include "business/permissions/permission_provider.h"
#include "testing/staff_device.h"
#include "testing/testing.h"

// Goes on in the first business on a linked device that has these rights there, and no others.
[[nodiscard]] inline bool goOnAsStaff(StandInServer &server, const QList<int> &rights)
{
    grant(server, {{1, rights}});
    if (!beginAgain(true) || !await(business->MyBusineesList())) return false;
    business->setSelectedBusiness(1);
    await(permissionProvider->ensureModuleCatalogLoaded());
    return await(permissionProvider->getSinglepermission(PrefUtils::getdeviceId()));
}
