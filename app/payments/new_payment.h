#pragma once
#include "bills/bill_type.h"
#include <QList>
#include <QString>

// Money of one party, for one or more of its bills.
struct NewPayment {
    struct Share {
        int billId = 0;
        double amount = 0;
        double balanceBefore = 0; // by which a payment without an answer is recognised on its bill

        bool operator==(const Share &) const = default;
    };

    int partyId = 0;
    int paymentMode = 0; // the id of a payment method
    QString paymentDate; // "2025/03/07" or "2025-03-07"
    QString utr;
    QString note;
    QList<Share> shares;
    QList<BillType> billTypes = {BillType::Sale,
                                 BillType::SaleReturn}; // the party's lists that are read again
};
