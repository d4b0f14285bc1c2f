#include "cart/pieces/lines/line_texts.h"
#include "core/formats/money.h"
#include "core/translation_service.h"
#include <QLocale>

using namespace Qt::StringLiterals;

QString LineTexts::price() const
{
    return Money::price(line().rateForItem());
}

QString LineTexts::amount() const
{
    return Money::fmt(line().amount());
}

QVariantList LineTexts::units() const
{
    QVariantList units;
    for (const StockUnit &unit : line().record().units) {
        const QString shortName = unit.unitShortName.text();
        const QString price = u"₹ %1/-%2"_s.arg(Money::price(line().priceIn(unit)),
                                                shortName.isEmpty() ? qsTr("unnamedunit") : shortName);
        units.append(
            QVariantMap{{u"unitId"_s, unit.unitId}, {u"name"_s, unit.unitName.text()}, {u"price"_s, price}});
    }
    return units;
}

QString LineTexts::inStock() const
{
    const StockListDatum &record = line().record();
    return record.isStockKept() && !record.isService() ? Money::quantity(record.qtyOnHand) : QString();
}

QString LineTexts::gstPercent() const
{
    return Money::text(line().record().gstPercent);
}

QString LineTexts::halfGstPercent() const
{
    return Money::fmt(line().record().gstPercent / 2);
}

QString LineTexts::halfGst() const
{
    return Money::text(
        utils::gstcalculation_inbuild(line().record().gstPercent, line().rateForItem(), false));
}

QString LineTexts::priceOf(const LineBatch &batch)
{
    return Money::price(batch.selectedPrice);
}

QString LineTexts::takenOf(const LineBatch &batch) const
{
    return u"%1 %2 %3 ₹%4"_s.arg(QString::number(batch.selectedQty), batch.selectedUnit,
                                 isPurchase() ? u"×"_s : u"*"_s, priceOf(batch));
}

QString LineTexts::expiryOf(const LineBatch &batch)
{
    return batch.expiryDate().toString(u"dd MMM yyyy");
}
