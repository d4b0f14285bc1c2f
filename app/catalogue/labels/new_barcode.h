#pragma once
#include <QCoroTask>

enum class NewBarcode { Stored, Refused, NoAnswer };

// Sees to it that a product has a code on the server, and then in the stock list. One that it has got
// meanwhile, at another till or by a save whose answer was lost, is never replaced.
QCoro::Task<NewBarcode> giveBarcode(int stockId);
