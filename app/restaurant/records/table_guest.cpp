#include "restaurant/records/table_guest.h"
#include "core/translation_service.h"

QString TableGuest::title() const
{
    return guestLabel.isEmpty() ? qsTr("unnamedguest") : guestLabel;
}

void TableGuest::fields(Fields &json)
{
    json.required("id", id);
    json("session_id", sessionId);
    json("guest_label", guestLabel);
    json("seats", seats);
    json("status", status);
    json("bill", bill);
    json("business_id", businessId);
    json("bill_id", billId);
    json("display_order", displayOrder);
    json("createdAt", createdAt);
    json("updatedAt", updatedAt);
}
