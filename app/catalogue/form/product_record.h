#pragma once
#include "stock/records/stock_list_datum.h"
#include <QCoroTask>

// A product with all that can be edited of it.
struct ProductRecord {
    enum List { Units = 1, Batches = 2, SerialNumbers = 4 };

    StockListDatum listed;
    QString description;
    QStringList images;
    double saleDiscount = 0;
    double wholesalePrice = 0;
    int minWholesaleQty = 0;
    int menuLabelId = 0;
    QJsonArray units;   // with what no field here knows
    int fixedLists = 0; // in which a row came without its id: the server takes them only whole, each with it

    // None also if one row of a list can't be read: the list would be saved without it.
    static std::optional<ProductRecord> fromJson(const QJsonObject &json);
};

struct FreshProduct {
    std::optional<ProductRecord> record;
    QString failure; // why there is none
    bool isGone = false;
};

// As the server has it now.
QCoro::Task<FreshProduct> readProduct(int productId, int stockId);
