#include "signin/arrival.h"
#include "server/session.h"

void setUpSignin()
{
    Session::onBegin(Arrival::atMainScreen);
    Session::onEnd(Arrival::atLogin);
}
