#pragma once
#include "bills/bill_head.h"
#include "bills/card/bill_card.h"
#include "bills/card/party_bill_card.h"
#include <QQmlEngine>

// A saved bill as a row of a list.
struct InvoiceBill : BillHead, Record<InvoiceBill> {
    Q_GADGET
    QML_VALUE_TYPE(invoiceBill)
    Q_PROPERTY(BillCard card READ card CONSTANT)
    Q_PROPERTY(PartyBillCard partyCard READ partyCard CONSTANT)
public:
    std::optional<int> returnStatus; // none: nothing of it has been returned
    std::optional<double> lastPaidAmount;
    QDate lastPaymentDate;
    int lastReceiptId = 0;
    int needSettlement = 0; // 1: it waits at a table, 2: any other
    QString invoicePrefix;  // `invoiceId` begins with it

    QString key() const { return orderId.isEmpty() ? QString::number(id) : orderId; } // either finds it
    // That of its paper, if it has one; and the order id, unless that is all there is.
    QString number() const { return invoiceId == invoicePrefix ? key() : invoiceId; }
    QString secondNumber() const { return orderId == number() ? QString() : orderId; }
    // In a party's list: paid or due. Any other is cancelled.
    bool countsForParty() const { return status == u"1" || status == u"2"; }
    // A walk-in customer has no list of his own: "Meena · 9000012345". Empty: a party's, or nobody is named.
    QString walkInCustomer() const;

    BillCard card() const { return BillCard::of(*this); }
    PartyBillCard partyCard() const { return PartyBillCard::of(*this); }

    void fields(Fields &json)
    {
        BillHead::fields(json);
        json("return_status", returnStatus);
        json("last_paid_amount", lastPaidAmount, "last_paid");
        json("last_payment_date", lastPaymentDate);
        json("last_receipt_id", lastReceiptId);
        if (json.isReading()) json("need_settlement", needSettlement);
        if (json.isReading() && !dueAmount) json("balance", dueAmount, "due");
        if (json.isReading()) json("invoice_prefix", invoicePrefix); // written, it is part of "invoice_id"
        if (json.isReading()) reckonBalance();
    }
    bool operator==(const InvoiceBill &) const = default;
};
