#include "components/fields/decimal_input_formatter.h"
#include <QRegularExpression>

QValidator::State DecimalInputFormatter::validate(QString &text, int &) const
{
    static const QRegularExpression amount(QStringLiteral(R"(\A[0-9]*(\.[0-9]{0,2})?\z)"));
    return amount.match(text).hasMatch() ? Acceptable : Invalid;
}
