#pragma once
#include <QJsonValue>
#include <QString>

// Lists, drafts and pages know a product by its stock id. The server may have none for it: then it gets a
// number of its own, which no other product has in this run.
int stockIdInstead(int productId, int variantId, const QString &variantName); // on any thread

QJsonValue sentStockId(int stockId); // what a request says for it
