#pragma once
#include <QQuickItem>
#include <functional>

// The topmost thing on screen, of all in this one, of which that is true; null: none.
inline QQuickItem *topmost(QQuickItem *within, const std::function<bool(const QQuickItem *)> &isIt)
{
    if (!within || !within->isVisible()) return nullptr;
    const QList<QQuickItem *> children =
        within->childItems(); // in front of their parent, later ones in front
    for (auto child = children.rbegin(); child != children.rend(); ++child)
        if (QQuickItem *found = topmost(*child, isIt)) return found;
    return isIt(within) ? within : nullptr;
}
