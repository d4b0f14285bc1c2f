/*
 * Percent-encodes payee and bill into a UPI payment link.
 */
#include "business/settings/upi_link.h"
#include "core/formats/money.h"
#include <QUrl>

using namespace Qt::StringLiterals;

QString upiPaymentLink(const QString &upiId, double amount, const QString &invoiceId)
{
    if (upiId.isEmpty() || amount <= 0) return {};
    const QString payee = QString::fromLatin1(QUrl::toPercentEncoding(upiId, "@", "~"));
    const QString bill = QString::fromLatin1(QUrl::toPercentEncoding(invoiceId, "!*'()"));
    // One arg() call fills all three, so the %20 of an encoded blank is not taken for a place
    // marker.
    return u"upi://pay?pa=%1&am=%2&cu=INR&tn=PaymentFor_%3"_s.arg(payee, Money::text(amount), bill);
}
