#include "core/pages.h"
#include <QMap>

static QMap<QString, QUrl> &pages()
{
    static QMap<QString, QUrl> pages;
    return pages;
}

void Pages::add(const QString &name, const QUrl &file)
{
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
