#pragma once
#include <QCoroTask>
#include <QVariantMap>

// Shows news that nobody has asked for, once nobody writes a bill or answers another sheet: it would take his
// keys and scans. Gives the answer, or nothing if it `isWanted` no longer.
QCoro::Task<QVariant> tellNews(QVariantMap news, std::function<bool()> isWanted);
