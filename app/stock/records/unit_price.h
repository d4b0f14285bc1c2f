#pragma once
#include "stock/records/stock_list_datum.h"

// What one of a product's units costs, on every bill, order, list and label; without a unit, the base unit.
// Its own price, else as much as the pieces that it holds. A price of 0 is one that nobody has entered,
// unless the whole product is free. Nothing: nobody has said it, so it is asked for before a sale.
std::optional<double> salePriceIn(const StockUnit *unit, const StockListDatum &product);
double purchasePriceIn(const StockUnit *unit, const StockListDatum &product); // 0: nobody has said it
