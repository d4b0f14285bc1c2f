#pragma once
#include <QCoroTask>
#include <QImage>
#include <chrono>

// The logo for a receipt or a page, by the path that a record has; null: there is none, or it did not come.
// Only the first paper waits for it. Later ones get at once what was there last, while it is asked for again.
QCoro::Task<QImage> paperLogo(QString path, std::chrono::milliseconds patience = std::chrono::seconds(10));

void forgetPaperLogos();
