#include "cart/picker/product_face.h"
#include "core/formats/money.h"
#include "core/translation_service.h"
#include "stock/records/unit_price.h"
#include <QTextBoundaryFinder>

using namespace Qt::StringLiterals;

static QString firstLetter(const QString &text)
{
    return text.left(QTextBoundaryFinder(QTextBoundaryFinder::Grapheme, text).toNextBoundary()).toUpper();
}

static QString onHandText(const StockListDatum &record)
{
    const double quantity = record.hasSerialNumbers()
                                ? double(std::ranges::count(record.imei, false, &ImeiDatum::isSold))
                                : record.qtyOnHand;
    if (quantity <= 0) return {};
    const QString count = QString::number(std::round(quantity), 'f', 0);
    return qsTr("pickerqty", {{"count", count}, {"unit", record.unitType.text()}}).trimmed();
}

static QString detailsText(const StockListDatum &record, const QString &onHand)
{
    QStringList parts{onHand};
    if (record.gstPercent != 0) parts += qsTr("pickergst", {{"percent", Money::quantity(record.gstPercent)}});
    if (const QString hsn = record.hsn.text().trimmed(); !hsn.isEmpty())
        parts += qsTr("pickerhsn", {{"code", hsn}});
    parts.removeAll(QString());
    return parts.join(u"  "_s);
}

ProductFace ProductFace::of(const StockListDatum &record, const DraftLine &line, BillType type)
{
    ProductFace face;
    face.title = record.fullName();
    face.initial = firstLetter(face.title);
    if (!record.thumbnail.isEmpty()) face.picture = u"uploads/product/"_s + record.thumbnail;
    face.foodType = record.foodType;
    face.namesUnit = record.namesUnit();
    face.isBatchTracked = record.trackingType == StockListDatum::Tracking::Batch;
    face.isSerialTracked = record.hasSerialNumbers();
    // The server's flag is 1 or 0, so this says that less than one is left.
    face.showLowStock = !record.isService() && record.isStockKept() && record.isLowStock > record.qtyOnHand;
    if (record.isGoods() && record.isStockKept() && !face.isBatchTracked) face.onHand = onHandText(record);
    face.details = detailsText(record, face.onHand);

    const bool sells = line.stockId && type == BillType::Sale;
    const bool buys = line.stockId && !sells;
    const auto inUnit = [&](double price, bool isOfLine) {
        const bool isOtherUnit = isOfLine && line.unit() != line.record().baseUnit();
        const QString unit = isOtherUnit ? line.unitName() : record.unitType.text();
        return u'₹' + Money::price(price) + (face.namesUnit && !unit.isEmpty() ? u'/' + unit : QString());
    };
    const std::optional<double> listed = salePriceIn(nullptr, record);
    const double salePrice = sells ? line.price() : listed.value_or(0);
    const double purchasePrice = buys ? line.price() : purchasePriceIn(nullptr, record);
    const double price = buys ? purchasePrice : salePrice;
    if (price > 0 || (listed && !buys))
        face.price = record.isPricedByUnit() ? inUnit(price, line.stockId) : u'₹' + Money::price(price);
    if (face.isBatchTracked) return face;
    if (salePrice != 0) face.pricePerUnit = inUnit(salePrice, sells);
    if (purchasePrice != 0) face.purchasePrice = qsTr("pickerbuy", {{"price", inUnit(purchasePrice, buys)}});
    return face;
}
