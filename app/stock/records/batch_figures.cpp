#include "stock/records/batch_figures.h"
#include "stock/records/unit_price.h"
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

// 0: it has none.
static double priceOf(const Batch &batch, std::optional<double> ofPiece, const StockUnit *unit,
                      std::optional<double> StockUnit::*price)
{
    const double own = ownPrice(batch, unit, price).value_or(0);
    return own > 0 ? own : ofPiece.value_or(0) * conversion(unit);
}

std::optional<double> priceForBatch(const Batch &batch, const StockUnit *unit, const StockListDatum &product)
{
    const double price = priceOf(batch, batch.salePrice, unit, &StockUnit::salePrice);
    return price > 0 ? price : salePriceIn(unit, product);
}

double purchasePriceForBatch(const Batch &batch, const StockUnit *unit, const StockListDatum &product)
{
    const double price = priceOf(batch, batch.purchasePrice, unit, &StockUnit::purchasePrice);
    return price > 0 ? price : purchasePriceIn(unit, product);
}

std::optional<double> mrpForBatch(const Batch &batch, const StockUnit *unit)
{
    if (const std::optional<double> own = ownPrice(batch, unit, &StockUnit::mrp)) return own;
    return batch.mrp ? std::optional(*batch.mrp * conversion(unit)) : std::nullopt;
}
