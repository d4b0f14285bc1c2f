#include "media/local_db_provider.h"
#include "server/session.h"

void setUpMedia()
{
    Session::onEnd([] { localDbProvider->clearParty(); });
}
