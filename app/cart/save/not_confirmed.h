#pragma once
#include "cart/draft/sent_bill.h"
#include <QCoroTask>

// Reloads the bill list, and says that the bill is not confirmed and which new one looks like it, if any.
QCoro::Task<QString> notConfirmedMessage(SentBill sent);
