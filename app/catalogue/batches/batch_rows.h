#pragma once
#include "stock/records/stock_list_datum.h"
#include <QVariantMap>

// From a product's batches to the rows of `Batches`, and back. The first of `units`, in which they will be
// counted, is the base unit. A sale price that is the product's is left empty, and so goes on being that.
QList<QVariantMap> mapBatchesToBatchEntries(const StockListDatum &product, const QList<StockUnit> &units);
QString salePriceKey(const QList<StockUnit> &units, const StockUnit &unit); // in such a row
QJsonObject batchForm(const QVariantMap &row, const QList<StockUnit> &units);
