#include "scanner/focused_text_field.h"
#include <QGuiApplication>
#include <QQuickItem>

QQuickItem *focusedTextField()
{
    auto *item = qobject_cast<QQuickItem *>(QGuiApplication::focusObject());
    return item && item->flags().testFlag(QQuickItem::ItemAcceptsInputMethod) ? item : nullptr;
}
