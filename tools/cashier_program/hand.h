#pragma once
#include "testing/test_window.h"
#include <QElapsedTimer>

// A cashier's hand, which works the window in real time. What it does while the program is busy comes late,
// and says when it was done, as on a real screen.
class Hand {
public:
    explicit Hand(TestWindow *window);

    void rest(int ms); // before what it does next
    void wait(int ms); // and see what comes meanwhile

    void press(const QString &key);
    void type(const QString &text, int pace); // ms from key to key
    void scan(const QString &code);
    // It turns the wheel until the thing is in sight. False: it has looked for so many ms, and there is none.
    using Look = std::function<QQuickItem *()>;
    bool click(const Look &look, int patience) { return reach(look, patience) && (click(), true); }
    bool tap(const Look &look, int patience) { return reach(look, patience) && (tap(), true); }

private:
    void press(int key, const QString &text, int down, int untilNext);
    bool reach(const Look &look, int patience);
    bool isInSight(const QQuickItem *item, QPointF place);
    void click();
    void tap();

    qint64 now() const { return 10'000'000 + m_clock.elapsed(); }
    void awaitItsTime() const;

    TestWindow *m_window;
    QPointingDevice *m_finger;
    QElapsedTimer m_clock;
    qint64 m_time = 0;      // of what it does next
    qint64 m_nextNotch = 0; // of the wheel
    QPoint m_place;         // that it has reached
};
