#pragma once
#include "server/form_data.h"
#include "server/reply.h"
#include <QCoroTask>

// Saves a product of the selected business. With `stockId` 0 it is a new one; else what the form doesn't name
// stays as it is. After a reply that has succeeded the stock list follows. The caller shows the loader and
// tells the user:
//
//     const Reply reply = co_await StockAdd(stockId, {{"barcode", code}});
QCoro::Task<Reply> StockAdd(int stockId, FormData form);

// The first becomes the thumbnail, unless the product has one.
void addPictures(FormData &form, QStringList files, bool hasThumbnail);
