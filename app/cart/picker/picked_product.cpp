#include "cart/picker/picked_product.h"
#include "stock/sticker_selection.h"
#include "stock/stock_list.h"

using namespace Qt::StringLiterals;

PickedProduct::PickedProduct(QObject *parent) : LineTexts(parent)
{
    connect(this, &LineWatch::lineChanged, this, &PickedProduct::showFace);
    connect(this, &LineWatch::targetChanged, this, &PickedProduct::showFace);
    connect(stock->model(), &RowListModel::dataChanged, this, &PickedProduct::showFace);
    connect(this, &LineWatch::targetChanged, this, &PickedProduct::tickChanged);
    connect(stickerSelection.operator->(), &StickerSelection::ticksChanged, this,
            &PickedProduct::tickChanged);
}

bool PickedProduct::isTicked() const
{
    return stickerSelection->isSelected(stockId());
}

QString PickedProduct::captionOf(const LineBatch &batch) const
{
    const int received = batch.batch.qtyReceived / batch.conversion;
    return u"%1 %2 * ₹%3"_s.arg(QString::number(received), batch.selectedUnit, priceOf(batch));
}

void PickedProduct::showFace()
{
    const StockListDatum *record = stock->find(stockId());
    if (!record) return; // its row is about to go
    ProductFace face =
        ProductFace::of(*record, line(), draft() ? draft()->editingBillType() : BillType::Sale);
    if (face == m_face) return;
    m_face = std::move(face);
    Q_EMIT faceChanged();
}
