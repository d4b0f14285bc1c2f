#include "cart/sheets/price_form.h"
#include "cart/draft/typed_number.h"
#include "core/formats/money.h"
#include "core/pages/this_page.h"
#include "core/translation_service.h"

QString PriceForm::title() const
{
    const QVariantMap which{{"number", batch().batchNumber()}};
    if (m_batchId) return isPurchase() ? qsTr("batchpurchaseprice", which) : qsTr("batchpriceupdate", which);
    if (isPurchase()) return qsTr("purchasepriceupdate");
    return line().needsPrice() ? qsTr("nopriceyet") : qsTr("priceupdate");
}

QString PriceForm::priceLabel() const
{
    return isPurchase() ? qsTr("purchaseprice") : qsTr("saleprice");
}

QString PriceForm::price() const
{
    if (line().isUnpriced(m_batchId) || (!m_batchId && line().needsPrice())) return {};
    return Money::typedPrice(m_batchId ? batch().selectedPrice : line().rateForItem());
}

QString PriceForm::unit() const
{
    const StockListDatum &record = line().record();
    if (!record.isPricedByUnit()) return {};
    const bool isBase = (m_batchId ? record.unit(batch().unitId) : line().unit()) == record.baseUnit();
    if (isBase && !record.unitType.text().isEmpty()) return u'/' + record.unitType.text(); // as in the picker
    return u'/' + (m_batchId ? batch().selectedUnit : line().unitName());
}

QString PriceForm::faultOf(const QString &price)
{
    if (price.trimmed().isEmpty()) return qsTr("salereq");
    const std::optional<double> number = typedNumber(price);
    if (!number) return qsTr("validsale");
    return *number > 0 ? QString() : qsTr("pricezero");
}

void PriceForm::save(const QString &price)
{
    if (!faultOf(price).isEmpty()) return;
    const bool isNew = draft() && price != this->price(); // which may have more decimals than are typed
    if (isNew && m_batchId)
        draft()->updateBatchSalePrice(stockId(), m_batchId, price);
    else if (isNew)
        draft()->updateSalePrice(stockId(), price);
    ThisPage::close(this);
}
