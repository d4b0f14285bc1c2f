#pragma once
#include "stock/records/stock_list_datum.h"

// Tells the user if the server has made something else of a price that it was sent: it may keep fewer
// decimals than a gram needs.
void tellOtherPrices(const QList<StockUnit> &sent, const std::optional<StockListDatum> &saved);
