#include "cart/pieces/lines/line_texts.h"
#include "bills/figures/gst_split.h"
#include "business/add_busines_provider.h"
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
        const QString price = u"₹ %1/-%2"_s.arg(Money::price(line().priceIn(&unit)),
                                                shortName.isEmpty() ? qsTr("unnamedunit") : shortName);
        units.append(QVariantMap{{u"unitId"_s, unit.unitId}, {u"name"_s, unit.name()}, {u"price"_s, price}});
    }
    return units;
}

QString LineTexts::inStock() const
{
    const StockListDatum &record = line().record();
    if (!record.isStockKept() || record.isService()) return {};
    const bool isInLinesUnit = line().unit() == record.baseUnit();
    return u"%1 %2"_s
        .arg(Money::quantity(record.qtyOnHand), isInLinesUnit ? QString() : record.unitType.text())
        .trimmed();
}

QString LineTexts::gstPercent() const
{
    return Money::text(line().record().gstPercent);
}

// As the bill's papers will show them.
QString LineTexts::taxesOf(const DraftLine &line, const PartyListDatum &party)
{
    const double percent = line.record().gstPercent;
    const bool isIgst = crossesStates(business->selectedBusiness().gstNo, party.gstNumber);
    const GstSplit taxes(line.gstAmount(), isIgst);
    if (isIgst)
        return qsTr("igstwithin", {{"percent", Money::text(percent)}, {"amount", Money::text(taxes.igst)}});
    return qsTr("gsthalves", {{"percent", Money::fmt(percent / 2)},
                              {"cgst", Money::text(taxes.cgst)},
                              {"sgst", Money::text(taxes.sgst)}});
}

QString LineTexts::priceOf(const LineBatch &batch)
{
    return Money::price(batch.selectedPrice);
}

int LineTexts::rowOf(int batchId) const
{
    const QList<LineBatch> &batches = line().batches();
    const auto taken = std::ranges::find(batches, batchId, &LineBatch::batchId);
    return taken == batches.end() ? 0 : int(taken - batches.begin());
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
