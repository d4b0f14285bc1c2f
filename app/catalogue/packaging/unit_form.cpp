/*
 * Builds the JSON array of units from the edited rows. For each row unitForm begins with what the
 * server has under the row's stored id, lets followEdit correct what hangs on the id or the size,
 * and then writes the values that the form knows over it. unitOf reads one row into a StockUnit,
 * and PackagingVariants uses it too.
 */
#include "catalogue/packaging/unit_form.h"
#include "stock/records/record_ids.h"
#include "stock/unit_master_list.h"

using namespace Qt::StringLiterals;

StockUnit unitOf(const QVariantMap &row)
{
    const int id = row[u"unit_id"_s].toInt();
    const UniListDatum *known = unitMasterList->find(id);
    // A purchase is allowed unless the row says "0", but the default needs a "1". So a new, empty
    // row is allowed and not marked. The row's own unit_name counts only when the master list
    // doesn't know the id.
    return {.unitId = id,
            .conversionQty = row[u"conversion_qty"_s].toInt(),
            .allowPurchase = row[u"allow_purchase"_s] != u"0"_s,
            .isDefaultPurchase = row[u"is_default_purchase"_s] == u"1"_s,
            .unitName = known ? known->unitName : row[u"unit_name"_s].toString(),
            .salePrice = row[u"sale_price"_s].toDouble(),
            .purchasePrice = row[u"purchase_price"_s].toDouble(),
            .mrp = row[u"mrp"_s].toDouble()};
}

static QJsonObject storedUnit(const QJsonArray &units, int id)
{
    // An id of 0 belongs to a row that the server doesn't have, so it must not match a stored unit
    // whose id reads as 0.
    for (const QJsonValue &unit : units)
        if (id && reading::value<int>(unit[u"unit_id"]) == id) return unit.toObject();
    return {};
}

// What else is told of a unit by its id or its size.
static void followEdit(QJsonObject &unit, int id, int conversion, const QHash<int, int> &newIds)
{
    // The stored names are those of the former unit, so they go when another was chosen.
    if (reading::value<int>(unit[u"unit_id"]) != id)
        for (const auto name : {u"unit_name", u"unit_short_name"})
            unit.remove(name);
    if (unit.contains(u"base_qty") && reading::value<int>(unit[u"conversion_qty"]) != conversion)
        unit[u"base_qty"] = conversion;
    // If the row stored as 4 now has unit 9, a parent of 4 becomes 9. A parent without a row is
    // looked up as 0.
    if (const int parent = reading::value<int>(unit[u"parent_unit_id"]))
        unit[u"parent_unit_id"] = sentId(newIds.value(parent));
}

QJsonArray unitForm(const QList<QVariantMap> &rows, const ProductRecord &present)
{
    QHash<int, int> newIds; // by those that the server has: another unit may have been chosen for a row
    for (const QVariantMap &row : rows) {
        const int id = unitOf(row).unitId, stored = row[u"id"_s].toInt();
        newIds.insert(stored ? stored : id, id);
    }
    const auto isFirst = [&](const QVariantMap &row, const QString &mark) {
        const auto marked =
            std::ranges::find(rows, u"1"_s, [&](const QVariantMap &pack) { return pack[mark].toString(); });
        // Compares addresses, so the row must be an element of rows itself and not a copy. The
        // first one marked "1" wins, or the first row if none is marked, which gives exactly one
        // row the 1.
        return int(&row == (marked == rows.end() ? &rows.first() : &*marked));
    };

    QJsonArray list;
    for (const QVariantMap &row : rows) {
        const StockUnit unit = unitOf(row);
        // The list is empty only for the base unit, which counts as 1 whatever its row says.
        const int conversion = list.isEmpty() ? 1 : unit.conversion();
        QJsonObject json = storedUnit(present.units, row[u"id"_s].toInt());
        // Has to come before the values are written below, because it compares the stored id and
        // size with the new ones.
        followEdit(json, unit.unitId, conversion, newIds);
        // unitOf sets all three prices, if only to 0, so they can be dereferenced.
        for (const auto &[key, value] : std::initializer_list<std::pair<QString, QJsonValue>>{
                 {u"unit_id"_s, unit.unitId},
                 {u"conversion_qty"_s, conversion},
                 {u"sale_price"_s, *unit.salePrice},
                 {u"purchase_price"_s, *unit.purchasePrice},
                 {u"mrp"_s, *unit.mrp},
                 {u"is_base"_s, int(list.isEmpty())},
                 {u"is_default_sale"_s, isFirst(row, u"is_default_sale"_s)},
                 {u"is_default_purchase"_s, isFirst(row, u"is_default_purchase"_s)}})
            json.insert(key, value);
        list.append(json);
    }
    return list;
}
