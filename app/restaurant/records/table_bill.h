#pragma once
#include "restaurant/records/kitchen_status.h"
#include "server/record.h"

// What the server tells of a guest's bill, be it running or waiting for its money.
struct TableBill {
    QString orderId;
    int bussinessId = 0;
    QString invoicePrefix;
    QString invoiceId; // empty: the order has no invoice yet
    QDate invoiceDate;
    QString invoiceTime;
    int partyId = 0;
    int sessionId = 0;
    int billType = 0;
    int refBillId = 0;
    QString status;
    QString paymentStatus;
    int isGst = 0;
    QString gstType;
    double subtotal = 0;
    double gstAmount = 0;
    double cgst = 0;
    double sgst = 0;
    double igst = 0;
    double discountValue = 0;
    QString discountType;
    QJsonValue extraCharges;
    QString roundoffType;
    double roundoffAmount = 0;
    double receivedAmount = 0;
    double dueAmount = 0;
    QString note;
    QDateTime createdAt;
    QDateTime updatedAt;
    KitchenStatus kitchenStatus = KitchenStatus::Pending; // of the line that is furthest behind

    void fields(Fields &json);
    bool operator==(const TableBill &) const = default;
};
