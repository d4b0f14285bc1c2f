#include "onboarding/registration/upper_case_text_formatter.h"

QValidator::State UpperCaseTextFormatter::validate(QString &text, int &position) const
{
    position = int(text.left(position).toUpper().size()); // a letter may turn into two
    text = text.toUpper();
    return Acceptable;
}
