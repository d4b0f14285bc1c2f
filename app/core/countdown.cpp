/*
 * Counts down by looking at the clock again at each change of the second, so late timers don't add
 * up.
 */
#include "core/countdown.h"
#include "core/clock.h"

Countdown::Countdown(QObject *parent) : QObject(parent), m_next(this)
{
    m_next.setSingleShot(true);
    m_next.setTimerType(Qt::PreciseTimer);
    connect(&m_next, &QTimer::timeout, this, &Countdown::look);
}

void Countdown::start(int seconds)
{
    m_end = Clock::now() + 1000 * seconds;
    look();
}

void Countdown::look()
{
    const int left = int(std::max(m_end - Clock::now(), qint64(0)));
    // Rounded up, so 0 shows only at the end. With 2,500 ms left it is 3, and the next look comes
    // after 500 ms, when it turns to 2.
    m_secondsLeft = (left + 999) / 1000;
    if (left > 0) m_next.start(left - 1000 * (m_secondsLeft - 1));
    Q_EMIT changed();
}
