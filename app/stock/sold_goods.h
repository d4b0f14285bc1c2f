#pragma once
#include "stock/records/stock_list_datum.h"
#include <QHash>

// What a sale takes of one product, in base units.
struct SoldGoods {
    StockListDatum before; // as the stock list had it when the sale went out
    qint64 baseQty = 0;
    QHash<int, qint64> ofBatches; // by batch id
    QStringList serialNumbers;

    void takeFrom(StockListDatum &record) const;
};
