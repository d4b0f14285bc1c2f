#include "core/formats/money.h"
#include <QLocale>
#include <cmath>

static double number(const QVariant &value)
{
    const double number = value.toDouble();
    return std::isfinite(number) ? number : 0;
}

// -100 % of tax would leave nothing to divide by.
double utils::gstcalculation_inbuild(const QVariant &percentage, const QVariant &amount, bool whole)
{
    const double rate = number(percentage);
    const double tax = rate == -100 ? 0 : number(amount) * rate / (rate + 100);
    return whole ? tax : tax / 2;
}

double utils::gstcalculation(const QVariant &percentage, const QVariant &amount, bool whole)
{
    const double tax = number(amount) * number(percentage) / 100;
    return whole ? tax : tax / 2;
}

double utils::gstcalculationprice(const QVariant &percentage, const QVariant &price)
{
    const double rate = number(percentage);
    return rate == -100 ? 0 : number(price) / (rate / 100 + 1);
}

// Without the zeros at its end, as far as they lie behind the first decimals.
static QString shortened(QString text, int decimals)
{
    while (text.endsWith(u'0') && text.size() > text.indexOf(u'.') + 1 + decimals)
        text.chop(1);
    if (text.endsWith(u'.')) text.chop(1);
    return text;
}

QString Money::text(double amount)
{
    if (std::isnan(amount)) return QStringLiteral("—");
    const QString text = QString::number(amount, 'f', 2);
    return text == QStringLiteral("-0.00") ? text.mid(1) : text;
}

QString Money::rupees(double amount)
{
    return u'₹' + text(amount);
}

QString Money::inr(double amount)
{
    static const QLocale india(QLocale::English, QLocale::India);
    const QString rupees = u'₹' + india.toString(std::round(std::abs(amount)), 'f', 0);
    return amount < 0 ? u'-' + rupees : rupees;
}

double Money::rounded(double amount)
{
    return std::round(std::round(amount * 1e8) / 1e6) / 100;
}

QString Money::fmt(double amount)
{
    return text(rounded(amount));
}

QString Money::quantity(double quantity)
{
    return std::isinf(quantity) ? QStringLiteral("0") : shortened(text(quantity), 0);
}

QString Money::price(double price)
{
    return std::abs(price) < 1 ? shortened(QString::number(price, 'f', 4), 2) : fmt(price);
}

QString Money::typedPrice(double price)
{
    return shortened(QString::number(price, 'f', 6), 2);
}
