#include "components/fields/quantity_formatter.h"
#include <algorithm>

QValidator::State QuantityFormatter::validate(QString &text, int &position) const
{
    const bool isFraction = text.contains(u'.') || text.contains(u',');
    const bool goesOnAsCode = !text.isEmpty() && text.front().isDigit() &&
                              std::ranges::any_of(text, [](QChar c) { return c.isLetter(); });
    return isFraction || goesOnAsCode ? Intermediate : DigitInputFormatter::validate(text, position);
}
