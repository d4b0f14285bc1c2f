#pragma once
#include "cart/draft/bill_draft.h"
#include "cart/save/bill_terms.h"
#include "stock/sold_goods.h"

// A bill that the server has accepted.
struct StoredBill {
    int businessId = 0;
    BillType type = BillType::Sale;
    QString id = {};
    QString orderId = {};
    QList<SoldGoods> sold = {}; // none: only the server knows what has become of the stock
    bool awaitsCode = false;    // a sale by UPI whose money is still to come

    void takeIds(const QJsonValue &data); // of the answer
};
inline QSet<int> savedHere; // the ids of this till's bills: none of them is taken for one without an answer

QList<SoldGoods> soldGoods(const BillDraft &draft);

void followSave(const StoredBill &bill, const BillTerms &terms); // in all lists, and on the other tills
