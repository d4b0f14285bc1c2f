#pragma once
#include "bills/bill.h"
#include "server/api_end_points.h"
#include <QCoroTask>

// Fetches a saved bill by its id or its order id. None: the user has been told why, or has gone to another
// business or signed out meanwhile.
QCoro::Task<std::optional<Bill>> getgetbill(PathId key);
