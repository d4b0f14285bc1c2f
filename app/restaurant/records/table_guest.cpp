#include "restaurant/records/table_guest.h"

void TableGuest::fields(Fields &json)
{
    json.required("id", id);
    json("session_id", sessionId);
    json("guest_label", guestLabel);
    json("seats", seats);
    json("status", status);
    json("bill", bill);
}
