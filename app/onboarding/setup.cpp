#include "onboarding/profile/wizard/business_provider.h"
#include "server/session.h"

void setUpOnboarding()
{
    Session::onEnd([] { businessProvider->reset(); });
}
