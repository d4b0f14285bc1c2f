/*
 * Fills a week of seven closed days and then changes one row at a time, by toggling a day or by
 * picking one of its two times in a bottom sheet.
 */
#include "onboarding/profile/hours/business_contact_details_state.h"
#include "dialogs/dialogs.h"
#include <QPointer>

using namespace Qt::StringLiterals;

QString WorkDay::formatTime(QTime time)
{
    // The C locale keeps AM and PM in English, whatever the language.
    return time.isValid() ? QLocale::c().toString(time, u"hh:mm AP") : u"--:--"_s;
}

BusinessContactDetailsState::BusinessContactDetailsState(QObject *parent) : QObject(parent)
{
    QList<WorkDay> week;
    for (int day = Qt::Monday; day <= Qt::Sunday; ++day)
        week.append({day});
    m_days.replaceRows(week);
}

void BusinessContactDetailsState::toggleDay(int day)
{
    // isOpen() looks at the start alone, so closing drops both times and opening again starts from
    // 9:00 to 18:00, not from the earlier ones.
    m_days.update(day,
                  [day](WorkDay &row) { row = row.isOpen() ? WorkDay{day} : WorkDay{day, {9, 0}, {18, 0}}; });
    Q_EMIT changed();
}

QCoro::Task<void> BusinessContactDetailsState::pick(int day, QTime WorkDay::*time)
{
    const QPointer self = this;
    const QString before = (m_days.find(day)->*time).toString(u"HH:mm");
    const QVariant picked = co_await dialogs::childbottomsheet(u"TimePicker"_s, {{u"time"_s, before}});
    if (self && picked.isValid()) m_days.update(day, [&](WorkDay &row) { row.*time = picked.toTime(); });
}
