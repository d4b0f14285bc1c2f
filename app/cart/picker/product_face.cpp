#include "cart/picker/product_face.h"
#include "core/formats/money.h"
#include "core/translation_service.h"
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
    face.isManaged = record.isStockKept();
    face.isBatchTracked = record.trackingType == StockListDatum::Tracking::Batch;
    face.isSerialTracked = record.hasSerialNumbers();
    face.showLowStock = !record.isService() && face.isManaged && record.isLowStock > record.qtyOnHand;
    if (record.isGoods() && face.isManaged && !face.isBatchTracked) face.onHand = onHandText(record);
    face.details = detailsText(record, face.onHand);

    const auto perUnit = [&](double price, bool isOfLine) {
        const bool isOtherUnit = isOfLine && line.unit() != line.record().defaultUnit();
        const QString unit = isOtherUnit ? line.unitName() : record.unitType.text();
        if (price == 0 || face.isBatchTracked) return QString();
        return u'₹' + Money::price(price) + (face.isManaged && !unit.isEmpty() ? u'/' + unit : QString());
    };
    const bool sells = line.stockId && type == BillType::Sale;
    const bool buys = line.stockId && !sells;
    const double salePrice = sells ? line.price() : record.salePrice.value_or(0);
    const double purchasePrice = buys ? line.price() : record.purchasePrice;
    if (buys ? purchasePrice > 0 : record.salePrice || salePrice > 0)
        face.price = u'₹' + Money::price(buys ? purchasePrice : salePrice);
    face.pricePerUnit = perUnit(salePrice, sells);
    if (const QString price = perUnit(purchasePrice, buys); !price.isEmpty())
        face.purchasePrice = qsTr("pickerbuy", {{"price", price}});
    return face;
}
