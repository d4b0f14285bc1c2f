#include "catalogue/saving/other_prices.h"
#include "catalogue/packaging/packaging_variants.h"
#include "core/formats/money.h"
#include "core/translation_service.h"
#include "dialogs/messages.h"
#include "stock/finding/found.h"

QString pricesThatStay(const QList<StockUnit> &before, const QList<StockUnit> &after)
{
    QStringList staying;
    bool isAnyChanged = false;
    for (const StockUnit &unit : after) {
        const StockUnit *earlier = found(before, &StockUnit::unitId, unit.unitId);
        if (!earlier) continue;
        const double price = unit.salePrice.value_or(0);
        const bool isChanged = Money::typedPrice(price) != Money::typedPrice(earlier->salePrice.value_or(0));
        isAnyChanged |= isChanged;
        if (!isChanged && price > 0)
            staying += qsTr("stillcosts", {{"unit", unit.name()}, {"price", Money::price(price)}});
    }
    return isAnyChanged ? staying.join(QStringLiteral(", ")) : QString();
}

void tellOtherPrices(const QList<StockUnit> &sent, const std::optional<StockListDatum> &saved)
{
    const QList<StockUnit> stored = saved ? unitsOf(*saved) : QList<StockUnit>();
    for (const StockUnit &unit : sent) {
        const StockUnit *kept = found(stored, &StockUnit::unitId, unit.unitId);
        for (const auto price : {&StockUnit::salePrice, &StockUnit::purchasePrice, &StockUnit::mrp}) {
            const QString asked = Money::typedPrice((unit.*price).value_or(0));
            const QString given = Money::typedPrice(kept ? (kept->*price).value_or(0) : 0);
            if (kept && unit.*price > 0 && asked != given)
                return utils::showWarning(qsTr("otherpricestored", {{"sent", asked}, {"stored", given}}));
        }
    }
}
