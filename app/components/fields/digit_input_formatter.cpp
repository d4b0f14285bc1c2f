#include "components/fields/digit_input_formatter.h"
#include <QRegularExpression>

using namespace Qt::StringLiterals;

static QString digitsOf(const QString &text)
{
    QString digits;
    for (const QChar character : text)
        if (character.digitValue() >= 0) digits += QString::number(character.digitValue()); // Hindi ones, too
    return digits;
}

QValidator::State DigitInputFormatter::validate(QString &text, int &position) const
{
    const qsizetype beforeCursor = digitsOf(text.left(position)).size();
    const QString digits = digitsOf(text);
    if (digits.isEmpty() && !text.isEmpty()) return Invalid; // a letter must not replace a marked number
    text = digits;
    if (!m_dialCode.isEmpty())
        text.remove(QRegularExpression(u"^(0|0{0,2}%1)(?=[0-9]{%2}$)"_s.arg(m_dialCode).arg(m_digits)));
    position = int(std::min(beforeCursor, text.size()));
    return text.size() > m_digits ? Invalid : Acceptable;
}
