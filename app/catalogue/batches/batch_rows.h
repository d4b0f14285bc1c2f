#pragma once
#include "stock/records/batch.h"
#include <QVariantMap>

// From the server's batches to the rows of `Batches`, and back. The first of `units` is the base unit.
QList<QVariantMap> mapBatchesToBatchEntries(const QList<Batch> &batches, const QList<StockUnit> &units);
QJsonObject batchForm(const QVariantMap &row, const QList<StockUnit> &units);
