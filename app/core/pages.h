#pragma once
#include <QString>
#include <QUrl>

// The screens that can be opened by name. A feature lists its own in its CMakeLists.txt, under PAGES.
class Pages {
public:
    static void add(const QString &name, const QUrl &file);
    static QUrl file(const QString &name); // empty: no such page
    static QStringList names();
};
