#include "parties/defaulters.h"
#include "parties/due_party_list.h"
#include "server/session.h"

void setUpParties()
{
    Session::onReady([] { duePartyList->loadOnce(); });
    Session::onEnd([] { defaulters->reset(); });
}
