#pragma once
#include "bills/bill.h"
#include "server/api_end_points.h"
#include <QCoroTask>

struct FetchedBill {
    std::optional<Bill> bill;
    // The words for it; none if the user has gone to another business or signed out meanwhile.
    QString failure;
    bool isUnknown = false; // the server says that it has no such bill
};

// Fetches a saved bill by its id or its order id.
QCoro::Task<FetchedBill> fetchBill(PathId key);

// The same where a customer waits: for 10 s at most.
QCoro::Task<FetchedBill> fetchBillSoon(PathId key);

// The same as the first, and tells the user why there is none.
QCoro::Task<std::optional<Bill>> getgetbill(PathId key);
