/*
 * Turns the fields of a device into what a row shows: a title, an icon name and words for its last
 * activity.
 */
#include "devices/linked_device_datum.h"
#include "core/formats/formats.h"
#include "core/translation_service.h"
#include <QLocale>

using namespace Qt::StringLiterals;

QString LinkedDeviceDatum::title() const
{
    return StringCasingExtension::toTitleCase(nameOrSystem());
}

QString LinkedDeviceDatum::systemIcon() const
{
    const QString system = deviceos.toLower();
    return system == u"android" ? u"android"_s : system == u"ios" ? u"phone_iphone"_s : u"computer"_s;
}

QString LinkedDeviceDatum::lastActive() const
{
    return formatLastActive(dateTime, QDateTime::currentDateTime());
}

QString formatLastActive(const QDateTime &time, const QDateTime &now)
{
    if (!time.isValid()) return u"—"_s;
    const QDateTime local = time.toLocalTime();
    const QLocale english(QLocale::English);
    // Calendar days decide here, not hours: 23:50 seen at 00:10 is already yesterday. The time is
    // made local first so that both dates mean the same day.
    if (local.date() == now.date()) return english.toString(local, u"hh:mm AP"_s);
    if (local.date() == now.date().addDays(-1)) return qsTr("activeyesterday");
    // Whole days of 86400 s are counted: 6 days and 5 hours give 6 and still a weekday, 7 full
    // days give a date.
    return english.toString(local, local.secsTo(now) / (24 * 3600) > 6 ? u"MMM dd"_s : u"dddd"_s);
}
