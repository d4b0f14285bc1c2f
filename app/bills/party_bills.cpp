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
    return billsOf(business, inLongPages({{u"party_id"_s, party}, {u"bill_type"_s, numbers.join(u',')}}),
                   ListSource::All); // they are added up
}

// Each page is asked for once, and every list takes it.
class SharedPages {
public:
    explicit SharedPages(const ListSource &source) : m_source(source) {}

    static QCoro::Task<Reply> ask(std::shared_ptr<SharedPages> pages, int page)
    {
        const auto [found, isNew] = pages->m_replies.try_emplace(page);
        const Answer reply = found->second;
        if (isNew) {
            const Reply came = co_await pages->m_source.ask(page);
            if (!pages->m_source.entries(came)) pages->m_replies.erase(page); // "Retry" asks anew
            reply.give(QVariant::fromValue(came));
        }
        co_return (co_await reply).value<Reply>();
    }

private:
    const ListSource m_source;
    std::map<int, Answer> m_replies;
};

BillBucket::BillBucket(int party, BillType type)
    : BusinessList([party, type](int business) { return billsWith(party, business, {type}); }, WhenAsked),
      m_type(type)
{
}

QCoro::Task<bool> BillBucket::loadFrom(std::shared_ptr<SharedPages> pages)
{
    if (selectedBusiness()) m_nextPages = pages; // else load() does not ask
    return load();
}

void BillBucket::clear()
{
    m_nextPages.reset(); // they may still wait for their turn, and are no answer for the next business
    m_pages.reset();
    BusinessList::clear();
}

QCoro::Task<Reply> BillBucket::ask(const ListSource &source, int page)
{
    if (page == 1) m_pages = std::exchange(m_nextPages, nullptr);
    return m_pages ? SharedPages::ask(m_pages, page) : source.ask(page);
}

ListPage BillBucket::pageOf(const ListSource &source, int page, const Reply &reply)
{
    const ListPage found = BusinessList::pageOf(source, page, reply);
    if (found.entries && !found.hasNext) m_pages.reset();
    return found;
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

    const auto pages = std::make_shared<SharedPages>(billsWith(m_party, business->id(), types));
    std::vector<QCoro::Task<bool>> loads;
    for (BillType type : types)
        loads.push_back(bucket(type)->loadFrom(pages));

    bool allCame = true;
    for (QCoro::Task<bool> &one : loads)
        allCame &= co_await one;
    co_return allCame;
}
