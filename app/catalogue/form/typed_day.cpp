#include "catalogue/form/typed_day.h"
#include "core/formats/plain_digits.h"
#include <QDate>
#include <QRegularExpression>

using namespace Qt::StringLiterals;

static QDate dayOf(const QString &text)
{
    return QDate::fromString(text, Qt::ISODate);
}

static int yearOf(const QString &digits)
{
    return digits.size() == 2 ? 2000 + digits.toInt() : digits.size() == 4 ? digits.toInt() : 0;
}

QString TypedDay::read(const QString &text, bool endsMonth)
{
    static const QRegularExpression between(u"[-/. ]+"_s);
    QStringList parts = withPlainDigits(text.trimmed()).split(between);
    if (const QString digits = parts.first(); parts.size() == 1 && digits.size() >= 6) {
        parts = {digits.first(2), digits.sliced(2, 2), digits.sliced(4)};
        if (digits.size() == 6 && parts[1] == u"20") parts = {parts[0], digits.sliced(2)}; // "082028"
    }

    QDate day;
    if (parts.size() == 3) day = QDate(yearOf(parts[2]), parts[1].toInt(), parts[0].toInt());
    if (parts.size() == 2) day = QDate(yearOf(parts[1]), parts[0].toInt(), 1);
    if (parts.size() == 2 && endsMonth) day = day.addMonths(1).addDays(-1);
    return day.isValid() ? day.toString(Qt::ISODate) : text;
}

QString TypedDay::shown(const QString &day)
{
    return isDay(day) ? dayOf(day).toString(u"dd-MM-yyyy"_s) : day;
}

bool TypedDay::hasPassed(const QString &day)
{
    return isDay(day) && dayOf(day) < QDate::currentDate();
}

bool TypedDay::isDay(const QString &text)
{
    return dayOf(text).isValid();
}
