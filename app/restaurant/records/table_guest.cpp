#include "restaurant/records/table_guest.h"
#include "core/translation_service.h"
#include <QRegularExpression>

using namespace Qt::StringLiterals;

QString titleOfGuest(const QString &label)
{
    static const QRegularExpression lettered(u"^Guest - ([A-Z]{1,2})$"_s);
    if (label.isEmpty()) return qsTr("unnamedguest");
    const QRegularExpressionMatch match = lettered.match(label);
    return match.hasMatch() ? qsTr("letteredguest", {{"letter", match.captured(1)}}) : label;
}

QString TableGuest::nameOnPaper() const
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
