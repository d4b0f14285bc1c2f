#pragma once
#include "catalogue/form/product_record.h"
#include <QVariantMap>

// From the rows of `PackagingVariants` to units as the server takes them, the base unit first. What the form
// doesn't know of a unit stays as the server has it.
StockUnit unitOf(const QVariantMap &row);
QJsonArray unitForm(const QList<QVariantMap> &rows, const ProductRecord &present);
