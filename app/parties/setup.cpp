#include "parties/due_party_list.h"
#include "parties/local_db_provider.h"
#include "server/session.h"

void setUpParties()
{
    Session::onReady([] { duePartyList->loadOnce(); });
    Session::onEnd([] { localDbProvider->clearParty(); });
}
