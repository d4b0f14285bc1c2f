#pragma once
#include <QQuickItem>
#include <QtQml/qqml.h>

// Asks the attached objects of an item and of all items around it, innermost first, until one has an answer:
// a pointer that is not null.
template <typename Type, typename Attached, typename Answer>
auto enclosing(QObject *item, Answer answer) -> decltype(answer(std::declval<const Attached &>()))
{
    for (auto *around = qobject_cast<QQuickItem *>(item); around; around = around->parentItem())
        if (const QObject *attached = qmlAttachedPropertiesObject<Type>(around, false))
            if (auto found = answer(static_cast<const Attached &>(*attached))) return found;
    return nullptr;
}
