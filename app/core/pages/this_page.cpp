#include "core/pages/this_page.h"
#include <QQmlContext>
#include <QtQml/qqml.h>

// Follows who made whom, not who is drawn in whom: that also holds for state objects and in popups.
OpenPage *ThisPage::of(const QObject *object)
{
    for (; object; object = object->parent()) {
        if (const auto *page = qobject_cast<const OpenPage *>(object)) return const_cast<OpenPage *>(page);
        for (const QQmlContext *file = qmlContext(object); file; file = file->parentContext()) {
            const auto *view =
                static_cast<ThisPage *>(qmlAttachedPropertiesObject<ThisPage>(file->contextObject(), false));
            if (view && view->m_shows) return view->m_shows;
        }
    }
    return nullptr;
}

bool ThisPage::isClosed(const QObject *object)
{
    const OpenPage *page = of(object);
    return !object || (page && !page->isOpen());
}

void ThisPage::close(const QObject *object, const QVariant &answer)
{
    if (OpenPage *page = of(object)) page->close(answer);
}

void ThisPage::setUnsaved(const QObject *object, bool unsaved)
{
    if (OpenPage *page = of(object)) page->setUnsaved(object, unsaved);
}

void ThisPage::setUnsaved(bool unsaved)
{
    if (std::exchange(m_unsaved, unsaved) == unsaved) return;
    setUnsaved(this, unsaved);
    Q_EMIT unsavedChanged();
}

QObject *ThisPage::cancelButton() const
{
    return page() ? page()->cancelButton.get() : nullptr;
}

void ThisPage::setCancelButton(QObject *button)
{
    if (page()) page()->cancelButton = button;
}

bool ThisPage::isFinishedFirst() const
{
    return page() && page()->isFinishedFirst;
}

void ThisPage::setFinishedFirst(bool isFirst)
{
    if (page()) page()->isFinishedFirst = isFirst;
}
