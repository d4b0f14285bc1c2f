#pragma once
#include "bills/bill_body.h"
#include "restaurant/records/kitchen_status.h"

// What the server tells of a guest's bill, be it running or waiting for its money.
struct TableBill : BillBody {
    QString orderId;
    int bussinessId = 0;
    QString invoicePrefix;
    QString invoiceId; // empty: the order has no invoice yet
    QDate invoiceDate;
    int partyId = 0;
    int sessionId = 0;
    int billType = 0;
    QString status;
    QString paymentStatus;
    QJsonValue extraCharges;
    double receivedAmount = 0;
    double dueAmount = 0;
    KitchenStatus kitchenStatus = KitchenStatus::Pending; // of the line that is furthest behind

    void fields(Fields &json);
    bool operator==(const TableBill &) const = default;
};
