#include "business/add_busines_provider.h"
#include "core/storage/pref_utils.h"
#include "navigation/back_step.h"
#include "onboarding/profile/awards/award_store.h"
#include "onboarding/profile/wizard/business_provider.h"
#include "server/session.h"

// Without a business an owner has nothing to go back to.
static bool isOwnerWithoutBusiness()
{
    const auto *list = business->businessList();
    return !PrefUtils::isStaffDevice() && list->wasLoaded() && list->count() == 0;
}

void setUpOnboarding()
{
    BackStep::lock("InvoiceIntroScreen", isOwnerWithoutBusiness);
    Session::onEnd([] { businessProvider->reset(); });
    Session::onRemoval(awardStore::removeAll);
}
