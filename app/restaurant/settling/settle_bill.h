#pragma once
#include "bills/bill.h"
#include "restaurant/settling/payment_split.h"
#include <QCoroTask>

struct Settlement {
    int businessId = 0;
    QString orderId;
    QList<SettlePayment> payments;
    QList<QList<SettlePayment>> unconfirmed = {}; // earlier tries, which may have been booked after all
};

// The user has been told of each.
struct SettleOutcome {
    enum Kind { NotSettled, Unconfirmed, SettledAlready, Settled }; // SettledAlready: with other money

    Kind kind = NotSettled;
    std::optional<double> balance = {}; // where the bill was read again
    QString bookedInstead = {};         // the payments of an earlier try, if they were changed since
};

bool isPaid(const Bill &bill); // in full

// Pays all that is due of a requested bill, which then opens and prints. Ends with the answer; the lists
// reload behind it.
QCoro::Task<SettleOutcome> SettleBill(Settlement settlement);
