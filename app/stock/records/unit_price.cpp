#include "stock/records/unit_price.h"

using UnitPrice = std::optional<double> StockUnit::*;

static double ownPrice(const StockUnit *unit, UnitPrice price)
{
    return unit ? (unit->*price).value_or(0) : 0;
}

// Some servers have it only with a unit.
static double priceOfPiece(const StockListDatum &product, double ofProduct, UnitPrice price)
{
    if (ofProduct > 0) return ofProduct;
    if (const StockUnit *base = product.baseUnit(); ownPrice(base, price) > 0)
        return ownPrice(base, price) / base->conversion();
    for (const StockUnit &unit : product.units)
        if (ownPrice(&unit, price) > 0) return ownPrice(&unit, price) / unit.conversion();
    return 0;
}

static double priceIn(const StockUnit *unit, const StockListDatum &product, double ofProduct, UnitPrice price)
{
    if (!unit) unit = product.baseUnit();
    if (ownPrice(unit, price) > 0) return ownPrice(unit, price);
    return priceOfPiece(product, ofProduct, price) * (unit ? unit->conversion() : 1);
}

std::optional<double> salePriceIn(const StockUnit *unit, const StockListDatum &product)
{
    const double price = priceIn(unit, product, product.salePrice.value_or(0), &StockUnit::salePrice);
    if (price > 0) return price;
    const bool isFree = product.salePrice && std::ranges::none_of(product.batches, [](const Batch &batch) {
                            return batch.salePrice.value_or(0) > 0;
                        });
    return isFree ? std::optional(0.0) : std::nullopt;
}

double purchasePriceIn(const StockUnit *unit, const StockListDatum &product)
{
    return priceIn(unit, product, product.purchasePrice, &StockUnit::purchasePrice);
}
