#include "stock/sticker_selection.h"
#include "stock/stock_list.h"

StickerSelection::StickerSelection()
{
    connect(stock.operator->(), &ListLoader::answered, this, [this] {
        if (!m_ticked.isEmpty()) Q_EMIT ticksChanged(); // one of them may have gone
    });
}

QList<int> StickerSelection::selectedIds() const
{
    const auto rowOf = [list = stock->model()](int stockId) { return list->indexOf(stockId); };
    QList<int> ids = m_ticked.values();
    ids.removeIf([&](int stockId) { return rowOf(stockId) < 0; });
    std::ranges::sort(ids, {}, rowOf);
    return ids;
}

QList<StockListDatum> StickerSelection::selectedItems() const
{
    QList<StockListDatum> items;
    for (const int stockId : selectedIds())
        items.append(*stock->find(stockId));
    return items;
}

void StickerSelection::toggleItemSelection(int stockId, bool selected)
{
    if (selected == isSelected(stockId) || (selected && !stock->find(stockId))) return;
    if (selected)
        m_ticked.insert(stockId);
    else
        m_ticked.remove(stockId);
    Q_EMIT ticksChanged();
}

void StickerSelection::removestickerItem(int stockId)
{
    m_stickerCounts.remove(stockId);
    m_generatedBarcodes.remove(stockId);
    toggleItemSelection(stockId, false);
}

void StickerSelection::resetBarcodeSelection()
{
    m_ticked.clear();
    m_stickerCounts.clear();
    m_generatedBarcodes.clear();
    Q_EMIT ticksChanged();
}

void StickerSelection::increasesticker(int stockId)
{
    if (const int count = stickerCount(stockId); count < INT_MAX) setStickerCount(stockId, count + 1);
}

void StickerSelection::decreasesticker(int stockId)
{
    if (const int count = stickerCount(stockId); count > 1) setStickerCount(stockId, count - 1);
}

void StickerSelection::setStickerCountFromText(int stockId, const QString &text)
{
    setStickerCount(stockId, std::max(text.toInt(), 0));
}

void StickerSelection::finalizeStickerCount(int stockId)
{
    if (stickerCount(stockId) < 1) setStickerCount(stockId, 1);
}

void StickerSelection::setStickerCount(int stockId, int count)
{
    m_stickerCounts.insert(stockId, count);
    Q_EMIT stickerCountChanged(stockId);
}
