#include "components/pickers/open_list.h"
#include <QQuickItem>
#include <QQuickWindow>

bool isListOpen(const QQuickWindow *window)
{
    const QQuickItem *item = window ? window->activeFocusItem() : nullptr;
    while (item && !item->inherits("QQuickPopupItem"))
        item = item->parentItem();
    return item;
}
