#pragma once
#include "server/reply.h"
#include "stock/records/stock_list_datum.h"

// Brings the record of an accepted save into the stock list, and gives it: what the reply has replaces the
// old value, what it lacks stays. `stockId` is 0 for a new product. Nothing: the record is missing or part of
// it can't be read, and the list is loaded again.
std::optional<StockListDatum> takeSavedProduct(const Reply &reply, int stockId);

// That record alone.
std::optional<StockListDatum> savedProduct(const Reply &reply, int stockId);

// Puts a record that is newer than the list into it. A new one comes first.
void putIntoStock(const StockListDatum &record);
