#pragma once
#include "stock/records/stock_list_datum.h"

// What a batch holds and costs in one of its product's units. Without a unit, in the base unit. What it has
// no price for, or one of 0, costs what the product does in that unit.
int availableQtyForBatch(const Batch &batch, const StockUnit *unit); // whole ones; below 0 when oversold
std::optional<double> priceForBatch(const Batch &batch, const StockUnit *unit, const StockListDatum &product);
double purchasePriceForBatch(const Batch &batch, const StockUnit *unit, const StockListDatum &product);
std::optional<double> mrpForBatch(const Batch &batch, const StockUnit *unit);
