#include "stock/records/loose_unit.h"

using namespace Qt::StringLiterals;

static bool isAmong(std::initializer_list<QLatin1StringView> spellings, QStringView name)
{
    return std::ranges::any_of(spellings, [name](QLatin1StringView spelling) {
        return name.compare(spelling, Qt::CaseInsensitive) == 0;
    });
}

LooseUnit looseUnit(const QString &name)
{
    QStringView bare = QStringView(name).trimmed();
    if (bare.endsWith(u'.')) bare.chop(1);
    if (isAmong({"g"_L1, "gm"_L1, "gms"_L1, "gram"_L1, "grams"_L1}, bare)) return LooseUnit::Gram;
    if (isAmong({"ml"_L1, "mlt"_L1, "millilitre"_L1, "milliliter"_L1}, bare)) return LooseUnit::Millilitre;
    return LooseUnit::None;
}

LooseUnit looseUnit(const StockUnit *unit, const StockListDatum &product)
{
    if (!unit || unit->name().isEmpty()) return looseUnit(product.unitType);
    const LooseUnit byName = looseUnit(unit->unitName);
    return byName == LooseUnit::None ? looseUnit(unit->unitShortName) : byName;
}
