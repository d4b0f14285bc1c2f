/*
 * Tells the time and runs work that has come due, by the system's monotonic clock or by a hand
 * that stands still. after() notes an alarm and starts a timer; both that timer and stopAt() call
 * ring(), which goes by now() alone.
 */
#include "core/clock.h"
#include <QDeadlineTimer>
#include <QList>
#include <QTimer>
#include <optional>

namespace {
struct Alarm {
    qint64 due;
    std::function<void()> work;
};
} // namespace

static std::optional<qint64> stopped;
static QList<Alarm> alarms;

static void ring()
{
    // Due alarms leave the list before any work runs, since the work may call after() and change
    // it.
    QList<Alarm> due;
    alarms.removeIf([&](const Alarm &alarm) {
        if (alarm.due > Clock::now()) return false;
        due.append(alarm);
        return true;
    });
    for (const Alarm &alarm : due)
        alarm.work();
}

qint64 Clock::now()
{
    return stopped ? *stopped : QDeadlineTimer::current().deadline();
}

void Clock::after(qint64 time, std::function<void()> work)
{
    alarms.append({now() + time, std::move(work)});
    QTimer::singleShot(std::max(0, int(time)) + 1, Qt::PreciseTimer, ring); // now() is rounded down
}

void Clock::stopAt(qint64 time)
{
    stopped = time;
    ring();
}

void Clock::run()
{
    stopped.reset();
    // Alarms that are still waiting are dropped without being run.
    alarms.clear();
}
