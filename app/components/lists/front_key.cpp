#include "components/lists/front_key.h"
#include <QQuickWindow>

// The popup in which an item lies; null: among the pages.
static const QQuickItem *layerOf(const QQuickItem *item)
{
    while (item && !item->inherits("QQuickPopupItem"))
        item = item->parentItem();
    return item;
}

FrontKey::FrontKey(QQuickItem *parent) : QQuickItem(parent)
{
    connect(this, &QQuickItem::windowChanged, this, [this](QQuickWindow *window) {
        if (window) window->installEventFilter(this);
    });
}

bool FrontKey::eventFilter(QObject *watched, QEvent *event)
{
    if (event->type() != QEvent::KeyPress || watched != window()) return false;
    const auto *press = static_cast<QKeyEvent *>(event);
    if (press->key() == m_key && !press->modifiers() && !press->isAutoRepeat() && isInFront())
        Q_EMIT pressed();
    return false;
}

bool FrontKey::isInFront() const
{
    return isVisible() && isEnabled() && layerOf(this) == layerOf(window()->activeFocusItem());
}
