#include "cart/draft/line_watch.h"
#include "stock/stock_list.h"

LineWatch::LineWatch(QObject *parent) : QObject(parent)
{
    connect(stock->model(), &RowListModel::dataChanged, this, &LineWatch::look);
    connect(stock->model(), &RowListModel::countChanged, this, &LineWatch::look);
    connect(stock->model(), &RowListModel::modelReset, this, &LineWatch::look);
}

void LineWatch::setDraft(BillDraft *draft)
{
    if (draft == m_draft) return;
    disconnect(m_listening);
    m_draft = draft;
    if (draft)
        m_listening = connect(draft, &BillDraft::lineChanged, this, [this](int stockId) {
            if (stockId == m_stockId || stockId == BillDraft::AllLines) look();
        });
    look();
    Q_EMIT targetChanged();
}

void LineWatch::setStockId(int stockId)
{
    if (std::exchange(m_stockId, stockId) == stockId) return;
    look();
    Q_EMIT targetChanged();
}

void LineWatch::look()
{
    DraftLine line = (m_draft ? m_draft->line(m_stockId) : std::nullopt).value_or(DraftLine());
    if (line == m_line) return;
    m_line = std::move(line);
    Q_EMIT lineChanged();
}
