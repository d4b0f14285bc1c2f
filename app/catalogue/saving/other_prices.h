#pragma once
#include "stock/records/stock_list_datum.h"

// Where the sale price of a unit was changed: which others have one of their own, and keep it. Empty: none,
// or no price was changed.
QString pricesThatStay(const QList<StockUnit> &before, const QList<StockUnit> &after);

// Tells the user if the server has made something else of a price that it was sent: it may keep fewer
// decimals than a gram needs.
void tellOtherPrices(const QList<StockUnit> &sent, const std::optional<StockListDatum> &saved);
