#include "cart/draft/batch_figures.h"
#include <cmath>

static int conversion(const StockUnit *unit)
{
    return unit ? unit->conversion() : 1;
}

// The batch's own price for that unit, else so many times that of its base unit.
static std::optional<double> priceOf(const Batch &batch, const StockUnit *unit,
                                     std::optional<double> StockUnit::*own, std::optional<double> base)
{
    const StockUnit *pricing = unit ? batch.pricingFor(unit->unitId) : nullptr;
    if (pricing && pricing->*own) return pricing->*own;
    return base ? std::optional(*base * conversion(unit)) : std::nullopt;
}

int availableQtyForBatch(const Batch &batch, const StockUnit *unit)
{
    return int(std::floor(double(batch.qtyRemaining) / conversion(unit)));
}

double priceForBatch(const Batch &batch, const StockUnit *unit)
{
    return priceOf(batch, unit, &StockUnit::salePrice, batch.salePrice).value_or(0);
}

// A purchase price of 0 is one that nobody has entered.
double purchasePriceForBatch(const Batch &batch, const StockUnit *unit, const StockListDatum &product)
{
    for (const double price :
         {priceOf(batch, unit, &StockUnit::purchasePrice, {}).value_or(0),
          batch.purchasePrice.value_or(0) * conversion(unit), unit ? unit->purchasePrice.value_or(0) : 0})
        if (price > 0) return price;
    return product.purchasePrice * conversion(unit);
}

std::optional<double> mrpForBatch(const Batch &batch, const StockUnit *unit)
{
    return priceOf(batch, unit, &StockUnit::mrp, batch.mrp);
}
