#include "parties/walk_in/scan_guard.h"
#include <QQuickWindow>

static constexpr quint64 longestGapMs = 50;
static constexpr int shortestCode = 4;

ScanGuard::ScanGuard(QQuickItem *parent) : QQuickItem(parent)
{
    connect(this, &QQuickItem::windowChanged, this, [this](QQuickWindow *window) {
        if (window) window->installEventFilter(this);
    });
}

bool ScanGuard::eventFilter(QObject *watched, QEvent *event)
{
    if (event->type() != QEvent::KeyPress || watched != window()) return false;
    const auto *press = static_cast<QKeyEvent *>(event);
    if (press->timestamp() - std::exchange(m_lastKey, press->timestamp()) > longestGapMs) {
        m_characters = 0;
        Q_EMIT mayBegin();
    }
    const bool ends = QList<int>{Qt::Key_Return, Qt::Key_Enter, Qt::Key_Tab}.contains(press->key());
    if (!ends && !press->text().isEmpty() && !press->isAutoRepeat()) ++m_characters;
    if (!ends || m_characters < shortestCode) return false;
    Q_EMIT scanned();
    return true;
}
