#pragma once
#include "business/settings/payment_methods.h"
#include "parties/party_list_datum.h"
#include <QJsonArray>

// What an editor adds to its draft for the save. Amounts are those of the screen, rounded to the paisa.
struct BillTerms {
    enum class RoundOff { Off, Add, Subtract };

    double totalAmount = 0;
    double discount = 0;
    RoundOff roundOffType = RoundOff::Off;
    std::optional<double> roundOffAmount; // without its sign; nothing: none is sent

    int paymentMode = PaymentMethodResult::Cash; // the method's id
    QString paymentStatus = QStringLiteral("due");
    double receivedAmount = 0; // the save itself holds back what a UPI code is to collect
    QString utr;

    QDateTime closedAt = QDateTime::currentDateTime(); // it may be saved much later
    QDate invoiceDate;                                 // none: that day
    QString note;

    // In place of the draft's, which is locked by then: whom the walk-in sheet has named. With the id 0 a
    // sale sends its name and number.
    std::optional<PartyListDatum> party;

    bool isReceiptAsked = false;

    // Of a purchase: the supplier's own bill.
    QString invoiceNumber;
    QString attachment; // a file's path

    // Of a return: the original bill, and the rows that are sent in place of the draft's lines.
    int refBillId = 0;
    QString orderId;
    std::optional<QJsonArray> productsOverride;

    QDate date() const { return invoiceDate.isValid() ? invoiceDate : closedAt.date(); }
    bool isByUpi() const { return paymentMode == PaymentMethodResult::Upi; }
    bool isPartPayment() const { return receivedAmount > 0 && receivedAmount < totalAmount; }

    // A customer who pays the rest by a UPI code has given the first part in cash.
    int receivedMode(bool hasUpiId) const
    {
        return isByUpi() && hasUpiId && isPartPayment() ? int(PaymentMethodResult::Cash) : paymentMode;
    }
};
