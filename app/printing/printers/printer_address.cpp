#include "printing/printers/printer_address.h"
#include "core/formats/plain_digits.h"
#include <QRegularExpression>

using namespace Qt::StringLiterals;

QString printerAddress::ip(const QString &text)
{
    static const QRegularExpression digits(u"\\A0*[0-9]{1,3}\\z"_s);
    QStringList numbers = withPlainDigits(text.trimmed()).split(u'.');
    for (QString &number : numbers) {
        if (!digits.match(number).hasMatch() || number.toInt() > 255) return {};
        number = QString::number(number.toInt());
    }
    return numbers.size() == 4 ? numbers.join(u'.') : QString();
}

QString printerAddress::host(const QString &text)
{
    // The last part of a name begins with a letter, that of a number in any notation with a digit.
    static const QRegularExpression name(u"\\A([\\w-]+\\.)*[A-Za-z][\\w-]*\\.?\\z"_s);
    return name.match(text.trimmed()).hasMatch() ? text.trimmed() : ip(text);
}
