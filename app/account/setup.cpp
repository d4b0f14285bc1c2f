#include "account/auth_provider.h"
#include "account/coin_history.h"
#include "server/session.h"

void setUpAccount()
{
    Session::onBegin([] { authProvider->profile()->getUserDetails(); });
    Session::onEnd([] { authProvider->profile()->getUserDetails(); });
    Session::onEnd([] { coinHistory->reset(); });
}
