#pragma once
#include "returns/lines/return_line_item.h"
#include <QJsonArray>

// The returned lines as the server takes them. They name no unit: it knows that from the original bill.
QJsonArray returnProductsForApi(const QList<ReturnLineItem> &lines);
