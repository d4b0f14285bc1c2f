#include "cart/sheets/price_form.h"
#include "cart/draft/typed_number.h"
#include "core/formats/money.h"
#include "core/pages/this_page.h"
#include "core/translation_service.h"

QString PriceForm::title() const
{
    return m_batchId ? qsTr("batchpriceupdate", {{"number", batch().batchNumber()}}) : qsTr("priceupdate");
}

QString PriceForm::priceLabel() const
{
    return draft() && draft()->editingBillType() != BillType::Sale ? qsTr("purchaseprice")
                                                                   : qsTr("saleprice");
}

QString PriceForm::price() const
{
    return Money::fmt(m_batchId ? batch().selectedPrice : line().rateForItem());
}

QString PriceForm::faultOf(const QString &price)
{
    if (price.trimmed().isEmpty()) return qsTr("salereq");
    const std::optional<double> number = typedNumber(price);
    if (!number) return qsTr("validsale");
    return *number < 1 ? qsTr("priceatleastone") : QString();
}

void PriceForm::save(const QString &price)
{
    if (!faultOf(price).isEmpty()) return;
    if (draft() && m_batchId)
        draft()->updateBatchSalePrice(stockId(), m_batchId, price);
    else if (draft())
        draft()->updateSalePrice(stockId(), price);
    ThisPage::close(this);
}
