#pragma once
#include "bills/bill_type.h"
#include "business/business_list.h"

// The sums of a party's bills, by their type.
struct LedgerSummary : Record<LedgerSummary> {
    Q_GADGET
public:
    struct Sums {
        double amount = 0;
        double due = 0;
        int count = 0;

        bool operator==(const Sums &) const = default;
    };

    int key = 0; // it is the only row of its list
    Sums sale;
    Sums saleReturn;
    Sums purchase;
    Sums purchaseReturn;

    const Sums &of(BillType type) const;

    void fields(Fields &json);
    bool operator==(const LedgerSummary &) const = default;
};

class Ledger : public BusinessList<LedgerSummary, &LedgerSummary::key> {
public:
    explicit Ledger(int party);

    LedgerSummary data() const { return rows().value(0); } // all 0 while its `count()` is
};
