#include "stock/records/batch_figures.h"
#include <cmath>

static int conversion(const StockUnit *unit)
{
    return unit ? unit->conversion() : 1;
}

static std::optional<double> ownPrice(const Batch &batch, const StockUnit *unit,
                                      std::optional<double> StockUnit::*price)
{
    const StockUnit *pricing = unit ? batch.pricingFor(unit->unitId) : nullptr;
    return pricing ? pricing->*price : std::nullopt;
}

int availableQtyForBatch(const Batch &batch, const StockUnit *unit)
{
    return int(std::floor(double(batch.qtyRemaining) / conversion(unit)));
}

static double priceIn(const StockUnit *unit, std::optional<double> StockUnit::*price, const Batch &batch,
                      std::optional<double> ofBatch, double ofProduct)
{
    for (const double known : {ownPrice(batch, unit, price).value_or(0),
                               ofBatch.value_or(0) * conversion(unit), unit ? (unit->*price).value_or(0) : 0})
        if (known > 0) return known;
    return ofProduct * conversion(unit);
}

double priceForBatch(const Batch &batch, const StockUnit *unit, const StockListDatum &product)
{
    return priceIn(unit, &StockUnit::salePrice, batch, batch.salePrice, product.salePrice.value_or(0));
}

double purchasePriceForBatch(const Batch &batch, const StockUnit *unit, const StockListDatum &product)
{
    return priceIn(unit, &StockUnit::purchasePrice, batch, batch.purchasePrice, product.purchasePrice);
}

std::optional<double> mrpForBatch(const Batch &batch, const StockUnit *unit)
{
    if (const std::optional<double> own = ownPrice(batch, unit, &StockUnit::mrp)) return own;
    return batch.mrp ? std::optional(*batch.mrp * conversion(unit)) : std::nullopt;
}
