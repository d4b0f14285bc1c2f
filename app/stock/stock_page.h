#pragma once
#include "server/lists/list_source.h"

// The server counts its pages anew for each question, so a product that is deleted between two of them moves
// another back onto a page that has been read. Where the total has fallen below `totalBefore`, the reply
// therefore begins with those pages once more.
QCoro::Task<Reply> askForStockPage(ListSource source, int page, int totalBefore);
