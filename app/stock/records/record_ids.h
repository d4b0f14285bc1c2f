#pragma once
#include <QJsonValue>
#include <QString>

// The server may leave out the id of a product, or of one of its units, batches and serial numbers. Then it
// gets a number below 0, the same with each load. No request carries that.
int stockIdInstead(int productId, int variantId, const QString &variantName); // on any thread
int rowIdInstead(QStringView name); // other rows of the product have other names

bool isServerId(int id);   // else the server has none for it
QJsonValue sentId(int id); // what a request says for it: null, if the server has none
