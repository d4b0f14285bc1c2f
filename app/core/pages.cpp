#include "core/pages.h"
#include "core/open_page.h"
#include <QMap>
#include <stdexcept>

namespace {
struct Entry {
    QUrl file;
    bool isPlaceholder = true;
};
} // namespace

static QMap<QString, Entry> &pages()
{
    static QMap<QString, Entry> pages;
    return pages;
}

void Pages::add(const QString &name, const QUrl &file)
{
    if (!pages().value(name).isPlaceholder)
        throw std::logic_error("two pages are named " + name.toStdString());
    pages().insert(name, {file, false});
}

void Pages::addPlaceholder(const QString &name, const QUrl &file)
{
    if (pages().value(name).isPlaceholder) pages().insert(name, {file, true});
}

QUrl Pages::file(const QString &name)
{
    return pages().value(name).file;
}

QStringList Pages::names()
{
    return pages().keys();
}

bool Pages::anyHoldsUnsavedInput()
{
    return OpenPage::anyHoldsUnsavedInput();
}
