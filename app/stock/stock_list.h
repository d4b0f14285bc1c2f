#pragma once
#include "business/business_list.h"
#include "core/lists/search_texts.h"
#include "core/provider.h"
#include "stock/both_lists.h"
#include "stock/sold_goods.h"

class StockList;
inline constexpr Provider<StockList> stock;

// The products of the selected business. Anyone may reload them at any time, so a record that is to be kept
// is copied: `stock->find(id)`, `stock->rows()`; its place in the list is `stock->model()->indexOf(id)`.
class StockList : public QUORVAN_LIST(BusinessList<StockListDatum, &StockListDatum::stockId>) {
    Q_OBJECT
    QML_NAMED_ELEMENT(Stock)
    QML_SINGLETON
public:
    QUORVAN_PROVIDED(StockList, stock)

    // Ends with the first page; the others follow in the background.
    QCoro::Task<bool> getStock_list() { return load(); }
    // Before goods are chosen: no event tells what other devices have priced or added meanwhile. There are
    // hundreds of bills a day, so they read no more than they need.
    Q_INVOKABLE void freshen();
    void freshenForBill();
    // Whoever has tapped one may tap there again for a second piece: until then, nothing goes from above it.
    void keepPlaces();
    bool complete() const { return state() == State::Loaded; }
    bool isFresh() const; // complete, and read in the last 30 s: what is not in it, the shop doesn't have
    // Some are for the till alone, or for the restaurant's tables alone.
    bool tellsTablesApart() const { return m_lists.forTables().has_value(); }
    bool isForTables(int stockId) const
    {
        return !tellsTablesApart() || m_lists.forTables()->contains(stockId);
    }
    PosType typeOf(int stockId) const { return m_lists.typeOf(stockId); } // to read it afresh
    const SearchTexts *searchTexts() const { return &m_searchTexts; }     // for a StockSearch

    // The record's serial numbers, sold ones too. If it has none, the server is asked, and the record keeps
    // them. Nothing: they did not come, and the user has been told.
    QCoro::Task<std::optional<QList<ImeiDatum>>> Getstock_imei_list(int stockId);

    // Takes an accepted sale out of the goods whose stock is kept. Only where a load has crossed the sale,
    // and has brought something else too, is the list loaded again.
    void followSale(const QList<SoldGoods> &sale);

    void clear() override;

Q_SIGNALS:
    void tablesChanged(); // isForTables() answers otherwise

private:
    StockList();
    QCoro::Task<Reply> ask(const ListSource &source, int page) override;
    ListPage pageOf(const ListSource &source, int page, const Reply &reply) override;
    QStringList searchTextsOf(int row);
    void takeSold();
    void reloadIfInDoubt();
    bool mayBeOld(qint64 pause = 0) const;

    SearchTexts m_searchTexts{model(), [this](int row) { return searchTextsOf(row); }};
    QHash<int, QList<StockListDatum>> m_sold; // since the load began: a product before and after each sale
    bool m_asksForTables = true;
    qint64 m_askedAt = 0, m_loadedAt = 0, m_placesKeptUntil = 0;
    qint64 m_isOf = 0; // the time for which the whole list speaks
    BothLists m_lists;
    std::map<PosType, ListPages> m_pages;
};
