#include "parties/party_pages.h"
#include "navigation/push_once.h"

using namespace Qt::StringLiterals;

void PartyPages::openLedger(const DuePartyListDatum &party)
{
    // By its id, for the rest of the record changes with each payment.
    pushOnce(
        u"RecoveryDashboard"_s, {{u"party"_s, QVariant::fromValue(party)}},
        [&](const QVariantMap &open) { return open[u"party"_s].value<DuePartyListDatum>().id == party.id; });
}
