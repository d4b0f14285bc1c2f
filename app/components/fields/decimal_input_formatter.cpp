#include "components/fields/decimal_input_formatter.h"
#include <QRegularExpression>

QValidator::State DecimalInputFormatter::validate(QString &text, int &) const
{
    for (QChar &character : text)
        if (const int digit = character.digitValue(); digit >= 0) character = QChar(u'0' + digit); // a Hindi one
    static const QRegularExpression amount(QStringLiteral(R"(\A[0-9]*(\.[0-9]{0,2})?\z)"));
    return amount.match(text).hasMatch() ? Acceptable : Invalid;
}
