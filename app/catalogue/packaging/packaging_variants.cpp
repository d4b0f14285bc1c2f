#include "catalogue/packaging/packaging_variants.h"
#include "core/formats/json_text.h"
#include "core/translation_service.h"
#include "stock/unit_master_list.h"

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
    units.move(record.units.indexOf(*record.defaultUnit()), 0);
    if (!units.first().salePrice) units.first().salePrice = record.salePrice;
    units.first().purchasePrice = units.first().purchasePrice.value_or(record.purchasePrice);
    units.first().mrp = units.first().mrp.value_or(record.mrp);
    return units;
}

static QList<QVariantMap> rowsOf(const ProductRecord &record)
{
    QList<QVariantMap> rows;
    for (const StockUnit &unit : unitsOf(record.listed))
        rows.append({{u"id"_s, unit.unitId},
                     {u"unit_id"_s, typedUnlessZero(unit.unitId)},
                     {u"conversion_qty"_s, typedNumber(unit.conversion())},
                     {u"sale_price"_s,
                      record.listed.stockId && unit.salePrice ? typedNumber(*unit.salePrice) : QString()},
                     {u"purchase_price"_s, typedUnlessZero(unit.purchasePrice.value_or(0))},
                     {u"mrp"_s, typedUnlessZero(unit.mrp.value_or(0))}});
    return rows;
}

static StockUnit unitOf(const QVariantMap &row)
{
    const int id = row[u"unit_id"_s].toInt();
    const UniListDatum *known = unitMasterList->find(id);
    return {.unitId = id,
            .conversionQty = row[u"conversion_qty"_s].toInt(),
            .unitName = known ? known->unitName : QString(),
            .salePrice = row[u"sale_price"_s].toDouble(),
            .purchasePrice = row[u"purchase_price"_s].toDouble(),
            .mrp = row[u"mrp"_s].toDouble()};
}

PackagingVariants::PackagingVariants(QObject *parent) : EntryList(parent)
{
    append({});
}

void PackagingVariants::open(const ProductRecord &record)
{
    EntryList::open(rowsOf(record));
}

QVariantMap PackagingVariants::faultsOf(const TypedValues &row) const
{
    QVariantMap faults;
    for (const QString &key : row.missing())
        faults.insert(key, qsTr("entrymissing"));
    if (!isTypedNumber(row.text(u"sale_price"_s))) faults.insert(u"sale_price"_s, qsTr("entrymissing"));
    if (&row != base() && row.text(u"conversion_qty"_s).toInt() < 1)
        faults.insert(u"conversion_qty"_s, qsTr("entrymissing"));
    return faults;
}

QList<StockUnit> PackagingVariants::units() const
{
    QList<StockUnit> units;
    for (const TypedValues *row : rows())
        if (row == base() || !row->faults().contains(nameKey())) units.append(unitOf(row->values()));
    return units;
}

QList<StockUnit> PackagingVariants::unitsOver(const ProductRecord &present) const
{
    QList<StockUnit> units;
    for (const QVariantMap &row : laidOver(rowsOf(present)))
        if (const StockUnit unit = unitOf(row); !std::ranges::count(units, unit.unitId, &StockUnit::unitId))
            units.append(unit);
    return units;
}

static QJsonArray written(const QList<StockUnit> &units, const ProductRecord &present)
{
    const auto isDefault = [&](const StockUnit &unit, int id) {
        return int(unit.unitId == (std::ranges::count(units, id, &StockUnit::unitId) ? id : units[0].unitId));
    };
    QJsonArray list;
    for (const StockUnit &unit : units)
        list.append(QJsonObject{{u"unit_id"_s, unit.unitId},
                                {u"conversion_qty"_s, list.isEmpty() ? 1 : unit.conversion()},
                                {u"sale_price"_s, *unit.salePrice},
                                {u"purchase_price"_s, *unit.purchasePrice},
                                {u"mrp"_s, *unit.mrp},
                                {u"is_base"_s, int(list.isEmpty())},
                                {u"is_default_sale"_s, isDefault(unit, present.defaultSaleUnit)},
                                {u"is_default_purchase"_s, isDefault(unit, present.defaultPurchaseUnit)}});
    return list;
}

QJsonObject PackagingVariants::form(const ProductRecord &present) const
{
    const bool isNew = !present.listed.stockId;
    if (!isNew && !isChanged()) return {};

    QJsonObject form;
    const QVariantMap changes = base()->changes();
    const QList<StockUnit> units = unitsOver(present);
    for (const QString &key : priceKeys)
        if (isNew || changes.contains(key)) form.insert(key, typedNumber(base()->text(key).toDouble()));
    if (isNew || changes.contains(nameKey())) form.insert(u"unit_type"_s, units.first().unitName.text());
    if (form.contains(u"unit_type") || units.size() > 1 || present.listed.units.size() > 1)
        form.insert(u"units"_s, jsonText(written(units, present)));
    return form;
}
