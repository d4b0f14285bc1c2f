#pragma once
#include <QCoroTask>
#include <QString>
#include <optional>

// Item codes, which the server makes and checks. Neither tells the user anything.
QCoro::Task<QString> generateSku(); // an unused one; empty: none came
// `stockId` may have it already; 0: a new product. Nothing: no answer came.
QCoro::Task<std::optional<bool>> isSkuAvailable(QString sku, int stockId);
