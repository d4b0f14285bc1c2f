#include "business/add_busines_provider.h"
#include "business/permissions/permission_provider.h"
#include "components/back_step.h"
#include "server/session.h"

void setUpBusiness()
{
    BackStep::hasNoBusiness(
        [] { return business->businessFetchState() == AddBusinesProvider::BusinessFetchState::Empty; });
    Session::onEnd([] { business->reset(); });
    Session::onEnd([] { permissionProvider->resetPermissionState(); });
}
