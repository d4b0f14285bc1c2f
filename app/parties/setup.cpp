#include "parties/local_db_provider.h"
#include "server/session.h"

void setUpParties()
{
    Session::onEnd([] { localDbProvider->clearParty(); });
}
