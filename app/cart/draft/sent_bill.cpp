#include "cart/draft/sent_bill.h"
#include "core/formats/money.h"

static bool isNumber(const QString &mobile)
{
    return !mobile.isEmpty() && mobile != u"0";
}

bool SentBill::isLike(const SentBill &other) const
{
    const bool goesByNumber = !partyId && isNumber(mobile) && isNumber(other.mobile);
    const bool isSameParty = goesByNumber ? mobile == other.mobile : partyId == other.partyId;
    return isSameParty && businessId == other.businessId && type == other.type &&
           Money::text(totalAmount) == Money::text(other.totalAmount);
}
