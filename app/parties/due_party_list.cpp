/*
 * Describes how a party with dues is read from JSON and which request fetches the list for a
 * business; the base list does the loading.
 */
#include "parties/due_party_list.h"
#include "business/missed_updates.h"

using namespace Qt::StringLiterals;

void DuePartyListDatum::fields(Fields &json)
{
    // The keys are the server's, including the spelling "bussiness_id"; a corrected one would no
    // longer match the field.
    json.required("id", id);
    json("party_name", partyName);
    json("contact_number", contactNumber);
    json("party_type", partyType);
    json("city", city);
    json("state", state);
    json("bussiness_id", bussinessId);
    json.required("total_due", totalDue);
    json("pending_bills_count", pendingBillsCount);
}

static ListSource duesOf(int business)
{
    return {.label = u"duepartylist Api"_s,
            .path = u"bussiness/party/due-list"_s,
            .parameters = {{u"bussiness_id"_s, business}},
            .asForm = true,
            .flag = "success"};
}

// Passes the function itself, not its result, so the base class can build the request for
// whichever business id it is given.
DuePartyList::DuePartyList() : BusinessList(duesOf)
{
    catchUpWithMissedUpdates(this);
}
