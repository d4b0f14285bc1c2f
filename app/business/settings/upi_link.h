#pragma once
#include <QString>

// What a customer's UPI app reads from a QR code: whom to pay how much, and for which bill. Empty: nothing is
// to be paid, or to nobody.
QString upiPaymentLink(const QString &upiId, double amount, const QString &invoiceId);
