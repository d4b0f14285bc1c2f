#include "navigation/focused_text_field.h"
#include <QGuiApplication>
#include <QQuickItem>

bool takesText(const QQuickItem *item)
{
    return item && item->flags().testFlag(QQuickItem::ItemAcceptsInputMethod);
}

QQuickItem *focusedTextField()
{
    auto *item = qobject_cast<QQuickItem *>(QGuiApplication::focusObject());
    return takesText(item) ? item : nullptr;
}
