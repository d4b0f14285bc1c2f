/*
 * Turns times, types, sizes and names into short texts for display. The functions keep nothing
 * between calls, and several have a fallback for input that they don't know.
 */
#include "core/formats/formats.h"
#include <QLocale>
#include <QRegularExpression>

using namespace Qt::StringLiterals;

QString utils::formatDateTime(const QDateTime &time)
{
    const QDateTime today = QDate::currentDate().startOfDay();
    const QLocale english(QLocale::English);
    // The tests go from the newest day backwards, so each needs only its lower limit; their order
    // can't be changed.
    if (time > today) return english.toString(time, u"h:mm AP"_s);
    if (time > today.addSecs(-24 * 3600)) return u"Yesterday"_s;
    if (time > today.addSecs(-7 * 24 * 3600)) return english.toString(time, u"dddd"_s);
    return english.toString(time, u"dd MMM yyyy"_s);
}

QString TimeFormatExtension::toAMPM(const QString &time)
{
    const QStringList parts = time.split(u':');
    bool isHour = false;
    bool isMinute = false;
    const int hour = parts.value(0).toInt(&isHour);
    const int minute = parts.value(1).toInt(&isMinute);
    // A text such as "13" has no second part; value(1) is then empty, which is no number, and the
    // text goes back unchanged.
    if (!isHour || !isMinute) return time;
    const QString minutes = QString::number(minute).rightJustified(2, u'0');
    // Hour 0 becomes 12 am, 12 stays 12 pm and 13 becomes 1 pm.
    return u"%1:%2 %3"_s.arg(QString::number(hour % 12 ? hour % 12 : 12), minutes,
                             hour < 12 ? u"am"_s : u"pm"_s);
}

QString TransactionTypeExtension::transactionType(int type)
{
    static const QStringList names{u"SALE INVOICE"_s, u"SALE RETURN"_s, u"PURCHASE"_s, u"PURCHASE RETURN"_s};
    // Types count from 1, so 1 is the first name; 0 and 5 lie outside the list and give UNKNOWN.
    return names.value(type - 1, u"UNKNOWN"_s);
}

QString abc::strFormattedSize(qint64 bytes)
{
    static const QStringList units{u"B"_s, u"KB"_s, u"MB"_s, u"GB"_s, u"TB"_s};
    double size = double(bytes);
    int unit = 0;
    // 1,536 bytes are divided once and become "1.50 KB". The last unit is never left, so very
    // large sizes just get a larger number of TB.
    for (; size >= 1024 && unit < units.size() - 1; ++unit)
        size /= 1024;
    return QString::number(size, 'f', 2) + u' ' + units[unit];
}

QString StringCasingExtension::toCapitalized(const QString &text)
{
    // first() may not ask for more than there is, hence the min() for an empty text.
    return text.first(std::min<qsizetype>(1, text.size())).toUpper() + text.mid(1).toLower();
}

QString StringCasingExtension::toTitleCase(const QString &text)
{
    static const QRegularExpression blanks(QStringLiteral(" +"));
    QStringList words = text.split(blanks);
    // A blank at the start leaves an empty first word, so toCapitalized() has to accept one; the
    // join then restores that blank.
    for (QString &word : words)
        word = toCapitalized(word);
    return words.join(u' ');
}
