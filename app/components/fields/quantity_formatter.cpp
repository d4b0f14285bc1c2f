#include "components/fields/quantity_formatter.h"

QValidator::State QuantityFormatter::validate(QString &text, int &position) const
{
    const bool isFraction = text.contains(u'.') || text.contains(u',');
    return isFraction ? Intermediate : DigitInputFormatter::validate(text, position);
}
