#include "components/pickers/clock_time.h"

void ClockTime::setHour(int hour)
{
    if (hour >= 1 && hour <= 12) set({hour % 12 + (isPm() ? 12 : 0), minute()});
}

void ClockTime::set(QTime time)
{
    if (!time.isValid()) return;
    m_time = time;
    Q_EMIT changed();
}
