#include "onboarding/support.h"
#include "server/session.h"

void setUpOnboarding()
{
    Session::onEnd([] { support->clearForm(); });
}
