#include "core/clock.h"
#include <QDeadlineTimer>
#include <optional>

static std::optional<qint64> stopped;

qint64 Clock::now()
{
    return stopped ? *stopped : QDeadlineTimer::current().deadline();
}

void Clock::stopAt(qint64 time)
{
    stopped = time;
}

void Clock::run()
{
    stopped.reset();
}
