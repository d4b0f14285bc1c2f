#include "stock/stock_list.h"
#include "core/clock.h"
#include "core/pages/answer.h"
#include "stock/serial_numbers.h"
#include "stock/stock_page.h"
#include "stock/stock_source.h"
#include <QPointer>

using namespace Qt::StringLiterals;

StockList::StockList() : BusinessList([](int business) { return stockSource(business); })
{
    connect(this, &ListLoader::stateChanged, this, &StockList::reloadIfInDoubt, Qt::QueuedConnection);
    connect(this, &ListLoader::answered, this, [this] {
        if (!lastFailed()) m_loadedAt = Clock::now();
        if (!lastFailed() && !hasMore()) m_isOf = m_askedAt;
        takeSold();
    });
}

QCoro::Task<Reply> StockList::ask(const ListSource &source, int page)
{
    if (page == 1) {
        m_lists.begin(std::exchange(m_asksForTables, true));
        m_sold.clear(); // the server has taken them out by now
    }
    if (page == 1 || brokenOff()) m_askedAt = Clock::now(); // the time until a retry doesn't count
    const auto [type, pageOfType] = m_lists.placeOf(page);
    const ListSource asked = askedFor(type, source);
    const int before = m_lists.total(type);
    const QPointer self = this;
    const Reply reply = co_await askForStockPage(asked, pageOfType, before);
    while (self && asked.total(reply) < before && Clock::now() < m_placesKeptUntil) {
        const Answer rested;
        Clock::after(m_placesKeptUntil - Clock::now(), [rested] { rested.give(); });
        co_await rested;
    }
    co_return reply;
}

void StockList::keepPlaces()
{
    m_placesKeptUntil = Clock::now() + 700;
}

ListPage StockList::pageOf(const ListSource &source, int page, const Reply &reply)
{
    const auto [type, pageOfType] = m_lists.placeOf(page);
    ListPage found = m_pages[type].take(source, pageOfType, reply);
    if (!found.entries) return found;
    const std::optional<QSet<int>> before = m_lists.forTables();
    found = m_lists.take(page, found, source.total(reply));
    model()->reserve(std::min(m_lists.total(), 1'000'000)); // whatever a server says
    if (before != m_lists.forTables()) Q_EMIT tablesChanged();
    return found;
}

void StockList::clear()
{
    m_lists = {};
    BusinessList::clear();
}

void StockList::freshen()
{
    if (!m_lists.withTables())
        refreshQuietly(); // also in place of a load for a bill
    else if (!complete())
        loadOnce();
    else if (mayBeOld())
        refreshQuietly();
}

// The tables' products are the till's, unless the last load of both has found others.
void StockList::freshenForBill()
{
    if (!complete()) return loadOnce();
    const qint64 took = hasMore() ? 0 : m_loadedAt - m_askedAt;
    if (!mayBeOld(took > 3'000 ? std::min<qint64>(10 * took, 300'000) : 0)) return;
    m_asksForTables = tellsTablesApart();
    refreshQuietly();
}

// A large shop's many pages are not asked for again each time.
bool StockList::mayBeOld(qint64 pause) const
{
    return Clock::now() - m_loadedAt >= std::max<qint64>(pause, m_lists.total() / 1000 * 10'000);
}

bool StockList::isFresh() const
{
    return complete() && Clock::now() - m_isOf < 30'000;
}

void StockList::followSale(const QList<SoldGoods> &sale)
{
    for (const SoldGoods &goods : sale) {
        if (!goods.before.isStockKept()) continue;
        QList<StockListDatum> &steps = m_sold[goods.before.stockId];
        if (steps.isEmpty()) steps.append(goods.before);
        StockListDatum after = steps.last();
        goods.takeFrom(after);
        steps.append(after);
    }
    takeSold();
    reloadIfInDoubt();
}

// A load that has crossed sales may bring a product as it was before, between or after them.
void StockList::takeSold()
{
    for (const QList<StockListDatum> &steps : QHash(m_sold)) { // whoever hears of a change may load
        const StockListDatum *record = find(steps.last().stockId);
        if (record && *record != steps.last() && steps.contains(*record))
            model()->update(record->stockId, [&](StockListDatum &kept) { kept = steps.last(); });
    }
}

// Not in place of a load that is under way: in a busy shop a long one would never end.
void StockList::reloadIfInDoubt()
{
    if (loading()) return;
    const bool isInDoubt = std::ranges::any_of(std::exchange(m_sold, {}), [this](const auto &steps) {
        const StockListDatum *record = find(steps.last().stockId);
        return record && *record != steps.last();
    });
    if (isInDoubt && state() != State::NotLoaded) refresh();
}

QStringList StockList::searchTextsOf(int row)
{
    const StockListDatum &record = model()->at(row);
    return {record.fullName(), record.barcode, record.hsn, record.sku};
}

QCoro::Task<std::optional<QList<ImeiDatum>>> StockList::Getstock_imei_list(int stockId)
{
    if (const StockListDatum *record = find(stockId); record && !record->imei.isEmpty())
        co_return QList(record->imei);
    if (!co_await reloadSerialNumbers(stockId)) co_return std::nullopt;
    const StockListDatum *record = find(stockId);
    co_return record ? record->imei : QList<ImeiDatum>();
}
