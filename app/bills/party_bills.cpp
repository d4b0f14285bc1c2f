#include "bills/party_bills.h"
#include "bills/bills_source.h"
#include "business/add_busines_provider.h"

using namespace Qt::StringLiterals;
using enum BillType;

static ListSource billsWith(int party, int business, const QList<BillType> &types)
{
    QStringList numbers;
    for (BillType type : types)
        numbers += QString::number(int(type));
    return billsOf(business, {{u"party_id"_s, party}, {u"bill_type"_s, numbers.join(u',')}});
}

BillBucket::BillBucket(int party, BillType type)
    : BusinessList([party, type](int business) { return billsWith(party, business, {type}); }, WhenAsked),
      m_type(type)
{
}

QCoro::Task<bool> BillBucket::loadFrom(const Answer &reply)
{
    if (selectedBusiness()) m_sharedReply = reply; // else load() does not ask
    return load();
}

void BillBucket::clear()
{
    m_sharedReply.reset(); // it may still wait for its turn, and is no answer for the next business
    BusinessList::clear();
}

QCoro::Task<Reply> BillBucket::ask(const ListSource &source, int page)
{
    const std::optional<Answer> shared = std::exchange(m_sharedReply, std::nullopt);
    if (!shared) co_return co_await source.ask(page);
    co_return (co_await *shared).value<Reply>();
}

PartyBills::PartyBills(int party)
    : m_party(party),
      m_buckets{{{party, Sale}, {party, SaleReturn}, {party, Purchase}, {party, PurchaseReturn}}}
{
}

QCoro::Task<bool> PartyBills::getgetbilllist(BillType type, bool isRefresh)
{
    return load({type}, isRefresh);
}

QCoro::Task<bool> PartyBills::getgetbilllist(Side side, bool isRefresh)
{
    return load(side == Selling ? QList{Sale, SaleReturn} : QList{Purchase, PurchaseReturn}, isRefresh);
}

QCoro::Task<bool> PartyBills::load(QList<BillType> types, bool isRefresh)
{
    if (!business->id()) co_return false;
    const auto wasLoaded = [this](BillType type) { return bucket(type)->wasLoaded(); };
    if (!isRefresh && std::ranges::all_of(types, wasLoaded)) co_return true;

    QCoro::Task<Reply> asked = billsWith(m_party, business->id(), types).ask(1);
    const Answer reply;
    std::vector<QCoro::Task<bool>> loads;
    for (BillType type : types)
        loads.push_back(bucket(type)->loadFrom(reply));
    reply.give(QVariant::fromValue(co_await asked));

    bool allCame = true;
    for (QCoro::Task<bool> &one : loads)
        allCame &= co_await one;
    co_return allCame;
}
