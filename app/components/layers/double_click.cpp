#include "components/layers/double_click.h"
#include <QGuiApplication>
#include <QMouseEvent>
#include <QStyleHints>

// On the application: the window's own filters, such as that of its sheets, come after it.
void DoubleClick::watch()
{
    qApp->installEventFilter(this);
}

bool DoubleClick::eventFilter(QObject *watched, QEvent *event)
{
    if (!watched->isWindowType()) return false;
    if (event->type() == QEvent::MouseButtonDblClick) return m_isDropping;
    if (event->type() == QEvent::MouseButtonRelease) return std::exchange(m_isDropping, false);
    if (event->type() != QEvent::MouseButtonPress) return false;

    const auto *press = static_cast<QMouseEvent *>(event);
    const QStyleHints *hints = QGuiApplication::styleHints();
    m_isDropping = std::exchange(m_hasChanged, false) &&
                   press->timestamp() - m_pressedAt < quint64(hints->mouseDoubleClickInterval()) &&
                   (press->position() - m_place).manhattanLength() <= hints->startDragDistance();
    m_pressedAt = press->timestamp();
    m_place = press->position();
    return m_isDropping;
}
