#include "parties/party_list_datum.h"
#include "business/walk_in_name.h"
#include "server/laid_over.h"

using namespace Qt::StringLiterals;

PartyListDatum PartyListDatum::walkIn()
{
    PartyListDatum party;
    party.partyName = walkInName;
    party.partyType = 1;
    party.gstNumber = party.address = u""_s;
    return party;
}

PartyListDatum PartyListDatum::onTopOf(const PartyListDatum &stored,
                                       const QList<PartyListDatum> &before) const
{
    PartyListDatum party =
        laidOver(stored, *this, before, &PartyListDatum::partyName, &PartyListDatum::contactNumber,
                 &PartyListDatum::gstNumber, &PartyListDatum::state, &PartyListDatum::address,
                 &PartyListDatum::pincode, &PartyListDatum::creditLimit, &PartyListDatum::openingBalance);
    if (party.gstNumber != stored.gstNumber) party.state = state; // the form has filled it in by the number
    return party;
}

void PartyListDatum::fields(Fields &json)
{
    json.required("id", id);
    json("user_id", userId);
    json("bussiness_id", bussinessId);
    json("party_name", partyName);
    json("contact_number", contactNumber);
    json("party_type", partyType);
    json("gst_number", gstNumber);
    json("pan_number", panNumber);
    json("address", address);
    json("state", state);
    json("city", city);
    json("pincode", pincode);
    json("contact_person_name", contactPersonName);
    json("credit_limit", creditLimit);
    json("opening_balance", openingBalance);
    json("birthday", birthday);
    json("status", status);
    json("createdAt", createdAt);
    json("updatedAt", updatedAt);
}
