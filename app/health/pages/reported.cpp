/*
 * Reads single values out of the snapshot's JSON and writes them as text. number() and scalar()
 * return nothing where there is no usable value, and the other readers build on them.
 */
#include "health/pages/reported.h"
#include "core/formats/decimal_text.h"
#include "server/record.h"
#include <QLocale>
#include <cmath>

using namespace Qt::StringLiterals;

QList<Reported> Reported::list() const
{
    QList<Reported> entries;
    // Entries that aren't objects are left out, so the list can be shorter than the array.
    for (const QJsonValue &entry : reading::value<QJsonArray>(m_value))
        if (entry.isObject()) entries.append(Reported(entry));
    return entries;
}

std::optional<double> Reported::number() const
{
    return reading::value<std::optional<double>>(m_value);
}

QString Reported::figure(QString (*format)(double), const QString &unit) const
{
    return number() ? format(real()) + unit : unknown;
}

Reported Reported::gigabytes() const
{
    // An absent number stays absent rather than becoming 0.
    return Reported(number() ? QJsonValue(real() / 1024) : QJsonValue());
}

std::optional<QString> Reported::scalar() const
{
    if (m_value.isString()) return reading::value<std::optional<QString>>(m_value);
    if (m_value.isBool()) return m_value.toBool() ? u"true"_s : u"false"_s;
    if (!m_value.isDouble()) return std::nullopt;
    const qint64 whole = m_value.toInteger(); // 0 if it is none
    const double sent = m_value.toDouble();   // however large or small
    // 8 gives "8". For 2.5 toInteger() falls back to 0 while sent isn't 0, so realText writes it.
    // A true 0 gives "0".
    return whole != 0 || sent == 0 ? QString::number(whole) : healthNumbers::realText(sent);
}

QString healthNumbers::realText(double number)
{
    // Very small and very large numbers get an exponent, without its padding zero: 5e-07 becomes
    // "5e-7".
    if (const double size = std::abs(number); size != 0 && (size < 1e-6 || size >= 1e21))
        return QLocale::c().toString(number, 'e', QLocale::FloatingPointShortest).replace(u"e-0"_s, u"e-"_s);
    return decimalText(number);
}

QString healthNumbers::oneDecimal(double number)
{
    return QString::number(number, 'f', 1);
}

// Cuts instead of rounding: 80.9 gives "80".
QString healthNumbers::integerPart(double number)
{
    return QString::number(std::trunc(number), 'f', 0);
}

QString healthNumbers::formatNum(double number)
{
    return QLocale(QLocale::English, QLocale::UnitedStates).toString(std::trunc(number), 'f', 0);
}
