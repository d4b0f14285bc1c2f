#pragma once
#include "stock/records/stock_list_datum.h"

// The units in which goods are weighed or poured out. Nobody buys one of them, unless it is saffron, and a
// price or a number says nothing without them.
enum class LooseUnit { None, Gram, Millilitre };

LooseUnit looseUnit(const QString &name); // as servers spell it
LooseUnit looseUnit(const StockUnit *unit,
                    const StockListDatum &product); // without one, by the product's word
