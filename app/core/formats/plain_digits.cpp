#include "core/formats/plain_digits.h"

QString withPlainDigits(QString text)
{
    for (QChar &character : text)
        if (character.isDigit()) character = QChar(u'0' + character.digitValue());
    return text;
}
