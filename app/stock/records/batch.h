#pragma once
#include "stock/records/stock_unit.h"

// Goods of one product that were made together. Quantities and prices are those of the base unit.
struct Batch : Record<Batch> {
    int batchId = 0;
    int qtyReceived = 0;
    int qtySold = 0;
    int qtyRemaining = 0; // may be negative
    int receivedUnitId = 0;
    int isExpired = 0;
    int isExpiringSoon = 0; // in 30 days at most
    std::optional<int> daysToExpiry;
    QString batchNumber;
    QDate mfgDate;
    QDate expiryDate;
    std::optional<double> salePrice;
    std::optional<double> purchasePrice;
    std::optional<double> mrp;
    QList<StockUnit> unitPricing;

    bool isOnSale() const { return qtyRemaining > 0 && isExpired != 1; }
    const StockUnit *pricingFor(int unitId) const; // null: it has no prices of its own for that unit

    void fields(Fields &json);
    bool operator==(const Batch &) const = default;
};
