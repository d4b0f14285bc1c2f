#pragma once
#include "bills/bill_head.h"
#include "bills/card/bill_card.h"
#include <QQmlEngine>

// A saved bill as a row of a list.
struct InvoiceBill : BillHead, Record<InvoiceBill> {
    Q_GADGET
    QML_VALUE_TYPE(invoiceBill)
    Q_PROPERTY(BillCard card READ card CONSTANT)
public:
    std::optional<int> returnStatus; // none: nothing of it has been returned
    std::optional<double> lastPaidAmount;
    QDate lastPaymentDate;
    int lastReceiptId = 0;
    QString invoicePrefix; // `invoiceId` begins with it

    BillCard card() const { return BillCard::of(*this); }

    void fields(Fields &json)
    {
        BillHead::fields(json);
        json("return_status", returnStatus);
        json("last_paid_amount", lastPaidAmount);
        json("last_payment_date", lastPaymentDate);
        json("last_receipt_id", lastReceiptId);
        if (json.isReading()) json("invoice_prefix", invoicePrefix); // written, it is part of "invoice_id"
    }
    bool operator==(const InvoiceBill &) const = default;
};
