#include "components/fields/decimal_input_formatter.h"
#include "core/formats/plain_digits.h"
#include <QRegularExpression>

QValidator::State DecimalInputFormatter::validate(QString &text, int &) const
{
    text = withPlainDigits(text);
    static const QRegularExpression amount(QStringLiteral(R"(\A[0-9]*(\.([0-9]*))?\z)"));
    const QRegularExpressionMatch match = amount.match(text);
    return match.hasMatch() && match.capturedLength(2) <= m_decimals ? Acceptable : Invalid;
}
