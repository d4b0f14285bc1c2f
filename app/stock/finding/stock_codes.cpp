#include "stock/finding/stock_codes.h"
#include "business/add_busines_provider.h"
#include "stock/stock_list.h"
#include "stock/stock_source.h"

// Codes that match in any way share a hash.
static uint hashOf(QStringView code)
{
    uint hash = 2166136261; // FNV-1a
    for (const QChar character : normalizeCode(code))
        hash = (hash ^ character.toCaseFolded().unicode()) * 16777619;
    return hash;
}

StockCodes::StockCodes()
{
    using Model = QAbstractItemModel;
    const Model *list = stock->model();
    const auto shifted = [this](const QModelIndex &, int first) { forgetFrom(first); };
    connect(list, &Model::rowsInserted, this, shifted);
    connect(list, &Model::rowsRemoved, this, shifted);
    connect(list, &Model::rowsMoved, this, [this] { forgetFrom(0); });
    connect(list, &Model::modelReset, this, [this] { forgetFrom(0); });
    connect(list, &Model::dataChanged, this, [this](const QModelIndex &first, const QModelIndex &last) {
        for (int row = first.row(); row <= last.row() && row < m_known; ++row)
            note(row);
    });
    connect(&m_idle, &QTimer::timeout, this, [this] { noteUpTo(m_known + 1000); });
    m_idle.start();
}

const StockListDatum *StockCodes::find(const QString &code, CodeMatching matching, int except)
{
    const QList<StockListDatum> &rows = stock->rows();
    noteUpTo(rows.size());
    for (int row = m_firstRows.value(hashOf(code), m_known); row < rows.size(); ++row)
        if (rows[row].stockId != except && hasCode(rows[row], code, matching)) return &rows[row];
    return nullptr;
}

QCoro::Task<bool> StockCodes::askServer(QString code, CodeMatching matching, int except)
{
    const bool came = co_await askServerFor(PosType::Till, code, matching, except);
    if (!came || !stock->tellsTablesApart() || find(code, matching, except)) co_return came;
    co_return co_await askServerFor(PosType::Tables, code, matching, except);
}

QCoro::Task<bool> StockCodes::askServerFor(PosType type, QString code, CodeMatching matching, int except)
{
    const int asker = business->id();
    const ListSource source = askedFor(type, stockSource(asker, normalizeCode(code).toString()));
    ListPages pages;
    for (int page = 1;; ++page) { // the server also finds names, and parts of codes
        const ListPage found = pages.take(source, page, co_await source.ask(page));
        if (!found.entries || business->id() != asker) co_return false;
        for (const StockListDatum &record : reading::value<QList<StockListDatum>>(*found.entries)) {
            if (record.stockId == except || !hasCode(record, code, matching)) continue;
            stock->model()->mergeRows({record});
            co_return true;
        }
        if (!found.hasNext) co_return true;
    }
}

void StockCodes::note(int row)
{
    const StockListDatum &record = stock->model()->at(row);
    for (const QString *code : {&record.barcode, &record.sku}) {
        if (code->isEmpty()) continue;
        const uint hash = hashOf(*code);
        if (m_firstRows.value(hash, row + 1) > row) m_firstRows.insert(hash, row);
    }
}

void StockCodes::noteUpTo(qsizetype count)
{
    const qsizetype all = stock->rows().size();
    m_firstRows.reserve(2 * stock->rows().capacity());
    while (m_known < std::min(count, all))
        note(m_known++);
    if (m_known == all) m_idle.stop();
}

void StockCodes::forgetFrom(int row)
{
    m_idle.start();
    if (row >= m_known) return;
    m_firstRows.clear();
    m_known = 0;
}
