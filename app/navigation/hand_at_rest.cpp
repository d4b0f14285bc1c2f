#include "navigation/hand_at_rest.h"
#include "core/clock.h"
#include "core/pages/answer.h"
#include "navigation/typed_ahead.h"
#include <QCoreApplication>
#include <QEvent>

namespace {
class HandWatch : public QObject {
public:
    HandWatch() { qApp->installEventFilter(this); }

    bool hasWorked = true; // since this was looked at last
    bool isOver = false;

private:
    bool eventFilter(QObject *, QEvent *event) override
    {
        const bool isPress = event->type() == QEvent::MouseButtonPress || event->type() == QEvent::TouchBegin;
        hasWorked |= isPress || event->type() == QEvent::KeyPress;
        if (!isPress || !isOver) return false;
        TypedAhead::dropBehindClick();
        return true;
    }
};
} // namespace

QCoro::Task<void> handAtRest()
{
    const auto hand = std::make_shared<HandWatch>();
    while (std::exchange(hand->hasWorked, false)) {
        const Answer pause;
        Clock::after(1000, [pause] { pause.give(); });
        co_await pause;
    }
    hand->isOver = true;
    Clock::after(300, [hand] {});
}
