#include "server/session.h"
#include "signin/arrival.h"

void setUpSignin()
{
    Session::onBegin(Arrival::atMainScreen);
    Session::onEnd(Arrival::atLogin);
}
