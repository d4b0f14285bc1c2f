/*
 * Writes a number with as many decimals as it needs.
 */
#include "core/formats/decimal_text.h"
#include "core/formats/money.h"
#include <QLocale>
#include <cmath>

QString decimalText(double number)
{
    if (std::isnan(number)) return Money::text(number);
    // The fewest digits that read back as the same number: 12.55 stays so, while 250 comes without
    // a point and gets its ".0" below.
    const QString text = QString::number(number, 'f', QLocale::FloatingPointShortest);
    return text.contains(u'.') ? text : text + QStringLiteral(".0");
}
