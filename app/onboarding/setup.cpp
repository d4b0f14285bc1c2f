#include "onboarding/profile/awards/award_store.h"
#include "onboarding/profile/wizard/business_provider.h"
#include "server/session.h"

void setUpOnboarding()
{
    Session::onEnd([] { businessProvider->reset(); });
    Session::onEnd(awardStore::removeAll);
}
