#pragma once
#include "components/fields/digit_input_formatter.h"

// The `validator` of a whole quantity. It lets a fraction stand, as not acceptable, for its field to refuse
// it: without the point, 1.5 would be 15. So it does with a letter behind a digit: 2 and then the code c1
// would be 21.
class QuantityFormatter : public DigitInputFormatter {
    Q_OBJECT
    QML_ELEMENT
public:
    using DigitInputFormatter::DigitInputFormatter;
    State validate(QString &text, int &position) const override;
};
