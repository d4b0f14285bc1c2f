/*
 * Turns the units of a product into rows for editing, and the rows back into units, a short text
 * and the fields of a save. open fills the rows through rowsOf, which relies on unitsOf to put the
 * base unit first; after that the first row is the base everywhere. For a save, rowsOver lays the
 * edits over the product as the server has it now, and form decides which of it is sent. The JSON
 * of the units is made by unitForm.
 */
#include "catalogue/packaging/packaging_variants.h"
#include "catalogue/packaging/unit_form.h"
#include "core/formats/json_text.h"
#include "core/formats/money.h"
#include "core/translation_service.h"

using namespace Qt::StringLiterals;

static const QStringList priceKeys{u"sale_price"_s, u"purchase_price"_s, u"mrp"_s};

QList<StockUnit> unitsOf(const StockListDatum &record)
{
    if (record.units.isEmpty())
        return {{.unitName = record.unitType,
                 .salePrice = record.salePrice,
                 .purchasePrice = record.purchasePrice,
                 .mrp = record.mrp}};
    QList<StockUnit> units = record.units;
    // baseUnit() is dereferenced, so a record that lists units must have one. Once in front, it
    // borrows the record's prices where it has none, while the packs keep theirs empty.
    units.move(record.units.indexOf(*record.baseUnit()), 0);
    if (!units.first().salePrice) units.first().salePrice = record.salePrice;
    units.first().purchasePrice = units.first().purchasePrice.value_or(record.purchasePrice);
    units.first().mrp = units.first().mrp.value_or(record.mrp);
    return units;
}

// What can't be sold, can't be the first of a sale either.
static QVariantMap marksOf(const StockUnit &unit)
{
    const auto allowed = [](bool isSet) { return isSet ? u"1"_s : u"0"_s; };
    // The marks are "1" or empty, not "0", which is also what takeFirst writes. A mark that is set
    // and taken back ends as it was.
    const auto first = [](bool isSet) { return isSet ? u"1"_s : QString(); };
    return {{u"allow_sale"_s, allowed(unit.allowSale)},
            {u"allow_purchase"_s, allowed(unit.allowPurchase)},
            {u"is_default_sale"_s, first(unit.allowSale && unit.isDefaultSale)},
            {u"is_default_purchase"_s, first(unit.allowPurchase && unit.isDefaultPurchase)}};
}

static QList<QVariantMap> rowsOf(const ProductRecord &record)
{
    QList<QVariantMap> rows;
    for (const StockUnit &unit : unitsOf(record.listed)) {
        // An empty optional doesn't equal 0, so a base unit without a price isn't shown as free.
        const bool isFree = rows.isEmpty() && unit.salePrice == 0; // of a pack, 0 is no price
        QVariantMap row{{u"id"_s, unit.unitId},
                        {u"unit_id"_s, typedUnlessZero(unit.unitId)},
                        {u"unit_name"_s, unit.unitName.text()},
                        {u"conversion_qty"_s, typedNumber(unit.conversion())},
                        {u"sale_price"_s, isFree ? u"0"_s : typedUnlessZero(unit.salePrice.value_or(0))},
                        {u"purchase_price"_s, typedUnlessZero(unit.purchasePrice.value_or(0))},
                        {u"mrp"_s, typedUnlessZero(unit.mrp.value_or(0))}};
        row.insert(marksOf(unit));
        rows.append(row);
    }
    return rows;
}

PackagingVariants::PackagingVariants(QObject *parent) : EntryList(parent)
{
    // Makes the base row at once, since base() takes the first row without a check.
    append({});
}

void PackagingVariants::open(const ProductRecord &record)
{
    EntryList::open(rowsOf(record), record.fixedLists & ProductRecord::Units);
}

QVariantMap PackagingVariants::faultsOf(const TypedValues &row) const
{
    // In a fixed list only the base row can have faults.
    if (isFixed() && &row != base()) return {};
    QVariantMap faults;
    for (const QString &key : row.missing())
        faults.insert(key, qsTr("entrymissing"));
    const QString price = row.text(u"sale_price"_s);
    // The base unit needs a price. A pack may go without, but what is typed has to be a number.
    if ((&row == base() || !price.isEmpty()) && !isTypedNumber(price))
        faults.insert(u"sale_price"_s, qsTr("entrymissing"));
    // toInt() gives 0 for an empty text and for "1.5" too, so a pack needs a whole number from 1
    // up.
    if (&row != base() && row.text(u"conversion_qty"_s).toInt() < 1)
        faults.insert(u"conversion_qty"_s, qsTr("entrymissing"));
    return faults;
}

void PackagingVariants::takeFirst(TypedValues *pack, const QString &mark, bool isFirst)
{
    // Every other row loses the mark, so at most one has it. With isFirst false none is left.
    for (TypedValues *row : rows())
        row->set(mark, row == pack && isFirst ? u"1"_s : QString());
}

QList<StockUnit> PackagingVariants::units() const
{
    QList<StockUnit> units;
    // The base row stays even with faults, so the list is never empty and callers may use first().
    // A pack is left out while its unit is at fault, but not for a bad price.
    for (const TypedValues *row : rows())
        if (row == base() || !row->faults().contains(nameKey())) units.append(unitOf(row->values()));
    return units;
}

QString PackagingVariants::packs() const
{
    QStringList packs;
    for (const StockUnit &pack : units().mid(1)) {
        // An empty optional compares as less than 0, so only a real price is dereferenced.
        const QString price = pack.salePrice > 0 ? u" ₹"_s + Money::price(*pack.salePrice) : QString();
        packs += pack.name() + price; // without one of its own it costs what it holds
    }
    return packs.join(u", "_s);
}

QString PackagingVariants::unitOfFigures() const
{
    // The rule for when figures need a unit is in StockListDatum, so a record with nothing but the
    // units is made to ask it.
    StockListDatum product;
    product.units = units();
    return product.isPricedByUnit() ? product.units.first().name() : QString();
}

QList<QVariantMap> PackagingVariants::rowsOver(const ProductRecord &present) const
{
    QList<QVariantMap> rows;
    QSet<QString> taken; // another till may have added the same
    for (const QVariantMap &row : laidOver(rowsOf(present))) {
        const QString unit = row[nameKey()].toString();
        // Of two rows with the same unit id the first stays and the later one is dropped.
        if (!taken.contains(unit)) rows.append(row);
        taken.insert(unit);
    }
    return rows;
}

QList<StockUnit> PackagingVariants::unitsOver(const ProductRecord &present) const
{
    QList<StockUnit> units;
    for (const QVariantMap &row : rowsOver(present))
        units.append(unitOf(row));
    return units;
}

QJsonObject PackagingVariants::form(const ProductRecord &present) const
{
    // Without a stock id the product is new, and its prices and unit are sent whether or not they
    // were touched.
    const bool isNew = !present.listed.stockId;
    if (!isNew && !isChanged()) return {};

    QJsonObject form;
    const QVariantMap changes = base()->changes();
    const QList<QVariantMap> rows = rowsOver(present);
    for (const QString &key : priceKeys)
        if (isNew || changes.contains(key)) form.insert(key, typedNumber(base()->text(key).toDouble()));
    if (isNew || changes.contains(nameKey()))
        form.insert(u"unit_type"_s, unitOf(rows.first()).unitName.text());
    // The record's own units are counted for the case that the last pack was removed: there is 1
    // row left, but the server still lists 2 units and has to be told. If only the price of a lone
    // base unit changed, the list isn't sent.
    if (!isFixed() && (form.contains(u"unit_type") || rows.size() > 1 || present.listed.units.size() > 1))
        form.insert(u"units"_s, jsonText(unitForm(rows, present)));
    return form;
}
