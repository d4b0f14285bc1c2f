#include "business/pos_updates.h"
#include "parties/defaulters.h"
#include "parties/due_party_list.h"
#include "server/session.h"

using namespace Qt::StringLiterals;

void setUpParties()
{
    PosUpdates::onReload([] { duePartyList->refresh(); },
                         {u"invoice_update"_s, u"settlebill"_s, u"settlement_done"_s});
    Session::onReady([] { duePartyList->loadOnce(); });
    Session::onEnd([] { defaulters->reset(); });
}
