#include "core/clock.h"
#include "testing/testing.h"

class ClockTest : public QObject {
    Q_OBJECT
private Q_SLOTS:
    void anHourThatHasPassedIsDueAtOnce()
    {
        bool isDone = false;
        Clock::after(-50, [&isDone] { isDone = true; });
        QTRY_VERIFY(isDone);
    }
};

QUORVAN_TEST(ClockTest)
#include "tst_clock.moc"
