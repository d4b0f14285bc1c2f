#include "bills/invoice_bill.h"
#include "business/walk_in_name.h"

using namespace Qt::StringLiterals;

QString InvoiceBill::walkInCustomer() const
{
    if (partyId) return {};
    QStringList known;
    if (!namesNobody(partyName)) known += partyName;
    if (!contactNumber.isEmpty() && contactNumber != u"0") known += contactNumber;
    return known.join(u" · "_s);
}
