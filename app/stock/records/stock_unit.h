#pragma once
#include "server/record.h"
#include "stock/records/word.h"

// A packing in which a product is traded, with the prices of one of it. Also a row of a batch's prices.
struct StockUnit : Record<StockUnit> {
    int unitId = 0;
    int conversionQty = 1;
    int isBase = 0;
    int baseQty = 0; // 0: not given
    bool allowSale = true;
    bool allowPurchase = true;
    bool isDefaultSale = false; // taken first on a sale
    bool isDefaultPurchase = false;
    Word unitName;
    Word unitShortName;
    std::optional<double> salePrice;
    std::optional<double> purchasePrice;
    std::optional<double> mrp;

    QString name() const;                                         // where it has only a short one, that
    int conversion() const { return std::max(conversionQty, 1); } // base units in one of this
    // The same as the server counts it for goods without batches.
    int stockTaken() const { return baseQty > 0 ? baseQty : conversion(); }

    void fields(Fields &json);
    bool operator==(const StockUnit &) const = default;
};
