#pragma once
#include <QObject>
#include <QUrl>
#include <QtQml/qqmlregistration.h>

// The screens that can be opened by name. A feature lists its own in its CMakeLists.txt, under PAGES.
class Pages : public QObject {
    Q_OBJECT
    QML_ELEMENT
    QML_SINGLETON
public:
    using QObject::QObject;

    static void add(const QString &name, const QUrl &file); // throws if another page has that name
    Q_INVOKABLE static QUrl file(const QString &name);      // empty: no such page
    static QStringList names();

    Q_INVOKABLE static bool anyHoldsUnsavedInput(); // of all open pages and sheets, the hidden ones too
};
