#pragma once
#include "business/business_part.h"
#include "core/provider.h"
#include "stock/records/stock_list_datum.h"
#include <QSet>

class StickerSelection;
inline constexpr Provider<StickerSelection> stickerSelection;

// The products that are ticked for barcode labels, and the copies of each, by stock id. It has nothing to do
// with any bill, and outlasts reloads of the stock.
class StickerSelection : public QObject, public BusinessPart {
    Q_OBJECT
    QML_ELEMENT
    QML_SINGLETON
    Q_PROPERTY(QList<int> selectedIds READ selectedIds NOTIFY ticksChanged)
public:
    QUORVAN_PROVIDED(StickerSelection, stickerSelection)

    QList<int> selectedIds() const;              // in the order of the stock list, without those that left it
    QList<StockListDatum> selectedItems() const; // the same
    Q_INVOKABLE bool isSelected(int stockId) const { return m_ticked.contains(stockId); }
    Q_INVOKABLE void toggleItemSelection(int stockId, bool selected);
    Q_INVOKABLE void removestickerItem(int stockId); // with its copies and barcode
    Q_INVOKABLE void resetBarcodeSelection();        // all, also what a search hides

    int stickerCount(int stockId) const { return m_stickerCounts.value(stockId, 1); }
    Q_INVOKABLE void increasesticker(int stockId);
    Q_INVOKABLE void decreasesticker(int stockId);
    Q_INVOKABLE void setStickerCountFromText(int stockId, const QString &text); // 0 while it is no count
    Q_INVOKABLE void finalizeStickerCount(int stockId);                         // typing is over: at least 1

    QString generatedBarcode(int stockId) const { return m_generatedBarcodes.value(stockId); }
    void setGeneratedBarcode(int stockId, const QString &code) { m_generatedBarcodes.insert(stockId, code); }

    void clear() override { resetBarcodeSelection(); }

Q_SIGNALS:
    void ticksChanged();
    void stickerCountChanged(int stockId);

private:
    StickerSelection();
    void setStickerCount(int stockId, int count);

    QSet<int> m_ticked;
    QHash<int, int> m_stickerCounts;
    QHash<int, QString> m_generatedBarcodes;
};
