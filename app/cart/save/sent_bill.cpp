#include "cart/save/sent_bill.h"
#include "bills/bill_list.h"
#include "business/add_busines_provider.h"
#include "cart/save/bill_terms.h"
#include "cart/save/product_rows.h"
#include "core/formats/money.h"

SentBill SentBill::of(const BillDraft &draft, const BillTerms &terms)
{
    const PartyListDatum party = terms.party.value_or(draft.selectedParty());
    return {.businessId = draft.businessId(),
            .type = draft.editingBillType(),
            .partyId = party.id,
            .partyName = party.partyName,
            .mobile = party.contactNumber,
            .totalAmount = std::max(terms.totalAmount, 0.0),
            .goods = goodsIn(terms.productsOverride.value_or(productsForApi(draft))),
            .refBillId = terms.refBillId};
}

void SentBill::followEarlier(const BillTerms &terms)
{
    newestEarlier = business->id() == businessId ? billList->newestId() : std::nullopt;
    isOfEarlierDay = std::ranges::any_of(
        billList->rows(), [&](const InvoiceBill &bill) { return terms.date() < bill.invoiceDate; });
}

QString SentBill::goodsText() const
{
    QStringList names;
    for (const SentGoods &one : goods)
        names += QStringLiteral("%1 × %2").arg(QString::number(one.quantity), one.name);
    return names.join(QStringLiteral(", "));
}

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
    json("newest_earlier", newestEarlier);
    json("is_of_earlier_day", isOfEarlierDay);
    json("is_held_back", isHeldBack);
    type = billTypeOf(typeNumber);
}
