#pragma once
#include "server/record.h"

// What a bill holds besides its lines and whose it is, be it saved or still running at a table.
struct BillBody {
    int refBillId = 0; // of a return: the original
    QString invoiceTime;
    QString note;
    QDateTime createdAt;
    QDateTime updatedAt;

    int isGst = 0; // 1: a bill with GST
    QString gstType;
    double subtotal = 0;
    double gstAmount = 0;
    double cgst = 0;
    double sgst = 0;
    double igst = 0;
    double discountValue = 0;
    QString discountType;
    double roundoffAmount = 0;
    QString roundoffType; // "+" or "-"

    void fields(Fields &json);
    bool operator==(const BillBody &) const = default;
};
