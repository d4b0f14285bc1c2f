#include "components/fields/code_formatter.h"
#include "core/formats/plain_digits.h"

QValidator::State CodeFormatter::validate(QString &text, int &) const
{
    text = withPlainDigits(text);
    return Acceptable;
}
