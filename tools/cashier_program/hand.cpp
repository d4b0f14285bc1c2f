#include "hand.h"
#include <QQuickItem>
#include <QTest>
#include <qpa/qwindowsysteminterface.h>

using namespace Qt::StringLiterals;
using Screen = QWindowSystemInterface;

Hand::Hand(TestWindow *window) : m_window(window), m_finger(QTest::createTouchDevice())
{
    m_clock.start();
}

void Hand::rest(int ms)
{
    m_time = std::max(m_time, now()) + ms;
}

void Hand::wait(int ms)
{
    rest(ms);
    awaitItsTime();
}

void Hand::awaitItsTime() const
{
    QCoreApplication::processEvents();
    while (now() < m_time)
        QTest::qWait(int(m_time - now()));
}

void Hand::press(int key, const QString &text, int down, int untilNext)
{
    const auto send = [&](QEvent::Type type) {
        awaitItsTime();
        Screen::handleExtendedKeyEvent(m_window, ulong(m_time), type, key, {}, quint32(key), quint32(key), 0,
                                       text);
    };
    send(QEvent::KeyPress);
    m_time += down;
    send(QEvent::KeyRelease);
    m_time += untilNext - down;
}

void Hand::press(const QString &key)
{
    static const QHash<QString, QString> texts{
        {u"Return"_s, u"\r"_s}, {u"Escape"_s, u"\x1b"_s}, {u"Tab"_s, u"\t"_s}, {u"Backspace"_s, u"\b"_s}};
    press(QKeySequence(key)[0].key(), texts.value(key), 50, 90);
}

void Hand::type(const QString &text, int pace)
{
    for (const QChar character : text)
        press(TestWindow::keyOf(character), character, 50, pace);
}

void Hand::scan(const QString &code)
{
    for (const QChar character : code + u'\r')
        press(TestWindow::keyOf(character), character, 2, 5);
}

// Nobody hits what still moves, or has come to rest less than a quarter of a second ago.
bool Hand::reach(const Look &look, int patience)
{
    int looks = 0;
    const auto isReached = [&] {
        const QQuickItem *item = look();
        if (!item || !item->isEnabled() || TestWindow::hasJustMoved(item)) return looks = 0, false;
        const QPoint place = item->mapToScene(item->boundingRect().center()).toPoint();
        const bool rests = std::exchange(m_place, place) == place;
        looks = rests && isInSight(item, place) ? looks + 1 : 0;
        return looks > 25;
    };
    awaitItsTime();
    if (!QTest::qWaitFor(isReached, patience)) return false;
    m_time = now();
    return true;
}

bool Hand::isInSight(const QQuickItem *item, QPointF place)
{
    for (const QQuickItem *around = item->parentItem(); around; around = around->parentItem()) {
        const QPointF within = around->mapFromScene(place);
        if (!around->clip() || around->contains(within)) continue;
        if (now() < m_nextNotch) return false;
        m_nextNotch = now() + 80;
        const QPointF middle = around->mapToScene(around->boundingRect().center());
        Screen::handleWheelEvent(m_window, ulong(now()), middle, m_window->mapToGlobal(middle), {},
                                 {0, within.y() < 0 ? 120 : -120});
        return false;
    }
    return true;
}

void Hand::click()
{
    const auto send = [&](QEvent::Type type, Qt::MouseButtons held, Qt::MouseButton button, int untilNext) {
        awaitItsTime();
        Screen::handleMouseEvent(m_window, ulong(m_time), m_place, m_window->mapToGlobal(m_place), held,
                                 button, type);
        m_time += untilNext;
    };
    send(QEvent::MouseMove, {}, {}, 30);
    send(QEvent::MouseButtonPress, Qt::LeftButton, Qt::LeftButton, 70);
    send(QEvent::MouseButtonRelease, {}, Qt::LeftButton, 100);
}

void Hand::tap()
{
    const auto send = [&](QEventPoint::State state, int untilNext) {
        awaitItsTime();
        Screen::TouchPoint point;
        point.id = 1;
        point.state = state;
        point.area = QRectF(m_window->mapToGlobal(m_place) - QPoint(4, 4), QSizeF(8, 8));
        Screen::handleTouchEvent(m_window, ulong(m_time), m_finger, {point});
        m_time += untilNext;
    };
    send(QEventPoint::Pressed, 70);
    send(QEventPoint::Released, 100);
}
