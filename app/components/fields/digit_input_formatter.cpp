#include "components/fields/digit_input_formatter.h"
#include <QRegularExpression>

using namespace Qt::StringLiterals;

static QString allDigitsOf(const QString &text)
{
    QString digits;
    for (const QChar character : text)
        if (character.digitValue() >= 0) digits += QString::number(character.digitValue()); // Hindi ones, too
    return digits;
}

QString DigitInputFormatter::digitsOf(const QString &text, const QString &dialCode, int digits)
{
    QString all = allDigitsOf(text);
    if (!dialCode.isEmpty())
        all.remove(QRegularExpression(u"^(0|0{0,2}%1)(?=[0-9]{%2}$)"_s.arg(dialCode).arg(digits)));
    return all;
}

QValidator::State DigitInputFormatter::validate(QString &text, int &position) const
{
    const qsizetype beforeCursor = allDigitsOf(text.left(position)).size();
    const QString digits = digitsOf(text, m_dialCode, m_digits);
    if (digits.isEmpty() && !text.isEmpty()) return Invalid; // a letter must not replace a marked number
    text = digits;
    position = int(std::min(beforeCursor, text.size()));
    return text.size() > m_digits ? Invalid : Acceptable;
}
