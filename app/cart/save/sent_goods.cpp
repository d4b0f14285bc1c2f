#include "cart/save/sent_goods.h"
#include "bills/bill.h"

void SentGoods::fields(Fields &json)
{
    json("stock_id", stockId);
    json("product_name", name);
    json("quantity", quantity);
}

QList<SentGoods> goodsIn(const QJsonArray &rows)
{
    return reading::value<QList<SentGoods>>(rows);
}

QList<SentGoods> goodsOn(const Bill &bill)
{
    QList<SentGoods> goods;
    for (const BillItem &item : bill.billItems)
        goods.append({.stockId = item.stockId, .name = item.productName, .quantity = item.qty});
    return goods;
}

template <typename Key>
static QMap<Key, qint64> thousandthsBy(Key SentGoods::*key, const QList<SentGoods> &goods)
{
    QMap<Key, qint64> sums;
    for (const SentGoods &one : goods)
        if (one.quantity != 0) sums[one.*key] += qRound64(one.quantity * 1000);
    return sums;
}

bool areSameGoods(const QList<SentGoods> &some, const QList<SentGoods> &others)
{
    const auto haveIds = [](const QList<SentGoods> &goods) {
        return std::ranges::all_of(goods, &SentGoods::stockId);
    };
    const auto agreeIn = [&](auto key) { return thousandthsBy(key, some) == thousandthsBy(key, others); };
    return haveIds(some) && haveIds(others) ? agreeIn(&SentGoods::stockId) : agreeIn(&SentGoods::name);
}
