#pragma once
#include "server/record.h"

struct Bill;

// So much of one product on a bill.
struct SentGoods : Record<SentGoods> {
    int stockId = 0; // 0: the server doesn't say which
    QString name;
    double quantity = 0;

    void fields(Fields &json);
    bool operator==(const SentGoods &) const = default;
};

QList<SentGoods> goodsIn(const QJsonArray &rows); // as "products" goes out
QList<SentGoods> goodsOn(const Bill &bill);

// However the lines are split: by the products' ids, or by their names where an id is missing.
bool areSameGoods(const QList<SentGoods> &some, const QList<SentGoods> &others);
