#include "catalogue/saving/other_prices.h"
#include "catalogue/packaging/packaging_variants.h"
#include "core/formats/money.h"
#include "core/translation_service.h"
#include "dialogs/messages.h"
#include "stock/finding/found.h"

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
