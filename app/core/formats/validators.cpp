#include "core/formats/validators.h"
#include <QRegularExpression>

using namespace Qt::StringLiterals;

bool extString::isValidGST(const QString &text)
{
    static const QRegularExpression form(u"^([0-3][0-9])[A-Z]{5}[0-9]{4}[A-Z][1-9A-Z]Z[0-9A-Z]\\z"_s);
    const QRegularExpressionMatch match = form.match(text.trimmed().remove(u' ').toUpper());
    const int state = match.captured(1).toInt();
    return match.hasMatch() && state >= 1 && state <= 38;
}

bool extString::isValidUpiId(const QString &text)
{
    static const QRegularExpression form(u"^[a-zA-Z0-9.\\-_]{2,256}@[a-zA-Z]{2,64}\\z"_s);
    return form.match(text).hasMatch();
}

qint64 StringToIntClean::toCleanInt(const QString &text)
{
    static const QRegularExpression other(u"[^0-9]"_s);
    return QString(text).remove(other).right(18).toLongLong();
}
