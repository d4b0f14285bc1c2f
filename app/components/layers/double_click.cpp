#include "components/layers/double_click.h"
#include "navigation/repeated_keys.h"
#include <QGuiApplication>
#include <QMouseEvent>
#include <QStyleHints>

// On the application: the window's own filters, such as that of its sheets, come after it.
void DoubleClick::watch()
{
    qApp->installEventFilter(this);
    markRepeatedKeys(); // the last to be installed sees a key first
}

bool DoubleClick::eventFilter(QObject *watched, QEvent *event)
{
    if (!watched->isWindowType()) return false;
    if (event->type() == QEvent::KeyPress) return isRest(*static_cast<QKeyEvent *>(event));
    if (event->type() == QEvent::MouseButtonDblClick) return m_isDropping;
    if (event->type() == QEvent::MouseButtonRelease) return std::exchange(m_isDropping, false);
    if (event->type() != QEvent::MouseButtonPress) return false;

    const auto *press = static_cast<QMouseEvent *>(event);
    const QStyleHints *hints = QGuiApplication::styleHints();
    m_isDropping = std::exchange(m_hasChangedByClick, false) &&
                   press->timestamp() - m_pressedAt < quint64(hints->mouseDoubleClickInterval()) &&
                   (press->position() - m_place).manhattanLength() <= hints->startDragDistance();
    m_pressedAt = press->timestamp();
    m_place = press->position();
    return m_isDropping;
}

bool DoubleClick::isRest(const QKeyEvent &stroke)
{
    const bool presses = stroke.key() == Qt::Key_Return || stroke.key() == Qt::Key_Enter;
    if (stroke.isAutoRepeat()) return m_hasChangedByKey && (presses || stroke.key() == Qt::Key_Space);
    // Strokes without a scan code are a program's, and meant as they are.
    if (!stroke.nativeScanCode()) return m_hasChangedByKey = false;
    const quint64 before = std::exchange(m_strokeAt, stroke.timestamp());
    const bool isSame = std::exchange(m_key, stroke.key()) == stroke.key();
    const quint64 interval = QGuiApplication::styleHints()->mouseDoubleClickInterval();
    m_hasChangedByKey = m_hasChangedByKey && presses && isSame && m_strokeAt - before < interval;
    return m_hasChangedByKey;
}
