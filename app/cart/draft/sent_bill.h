#pragma once
#include "bills/bill_type.h"
#include <QString>
#include <optional>

// What is kept of a bill that goes out. If no answer comes, it is known by this in the bill list, and when it
// is typed again.
struct SentBill {
    int businessId = 0;
    BillType type = BillType::Sale;
    int partyId = 0;
    QString mobile; // by it the server may find a walk-in customer among the parties
    double totalAmount = 0;
    bool isByUpi = false; // then a payment code is still to collect it
    std::optional<int>
        newestEarlier; // the last bill before it; nothing: not known, so none can be called new

    bool isLike(const SentBill &other) const; // of the same customer and total
    bool operator==(const SentBill &) const = default;
};
