#include "account/arrival.h"
#include "server/session.h"

void setUpAccount()
{
    Session::onBegin(Arrival::atMainScreen);
    Session::onEnd(Arrival::atLogin);
}
