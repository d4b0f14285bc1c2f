#include "cart/draft/sent_bill.h"
#include "core/formats/money.h"

static bool isNumber(const QString &mobile)
{
    return !mobile.isEmpty() && mobile != u"0";
}

bool SentBill::isForSame(const SentBill &other) const
{
    const bool goesByNumber = !partyId && isNumber(mobile) && isNumber(other.mobile);
    const bool isSameParty = goesByNumber ? mobile == other.mobile : partyId == other.partyId;
    return isSameParty && businessId == other.businessId && type == other.type &&
           Money::text(totalAmount) == Money::text(other.totalAmount);
}

bool SentBill::isLike(const SentBill &other) const
{
    return isForSame(other) && refBillId == other.refBillId && areSameGoods(goods, other.goods);
}

void SentBill::fields(Fields &json)
{
    int typeNumber = int(type);
    json.required("business_id", businessId);
    json.required("bill_type", typeNumber);
    json("party_id", partyId);
    json("party_name", partyName);
    json("party_mobileno", mobile);
    json("total_amount", totalAmount);
    json("goods", goods);
    json("ref_bill_id", refBillId);
    json("is_by_upi", isByUpi);
    json("newest_earlier", newestEarlier);
    json("is_of_earlier_day", isOfEarlierDay);
    type = billTypeOf(typeNumber);
}
