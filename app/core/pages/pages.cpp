#include "core/pages/pages.h"
#include "core/pages/open_page.h"
#include <QMap>
#include <stdexcept>

static QMap<QString, QUrl> &pages()
{
    static QMap<QString, QUrl> pages;
    return pages;
}

void Pages::add(const QString &name, const QUrl &file)
{
    if (pages().value(name, file) != file)
        throw std::logic_error("two pages are named " + name.toStdString());
    pages().insert(name, file);
}

QUrl Pages::file(const QString &name)
{
    return pages().value(name);
}

QStringList Pages::names()
{
    return pages().keys();
}

bool Pages::anyHoldsUnsavedInput()
{
    return OpenPage::anyHoldsUnsavedInput();
}
