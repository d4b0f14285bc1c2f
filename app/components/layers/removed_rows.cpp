#include "components/layers/removed_rows.h"
#include <QGuiApplication>
#include <private/qquickwindow_p.h>

RemovedRows::RemovedRows(QObject *parent) : QObject(parent)
{
    qApp->installEventFilter(this);
}

bool RemovedRows::eventFilter(QObject *watched, QEvent *event)
{
    if (event->type() != QEvent::DeferredDelete || !m_window) return false;
    const auto *item = qobject_cast<QQuickItem *>(watched);
    if (item && !item->parentItem()) QQuickWindowPrivate::get(m_window)->polishItems();
    return false;
}
