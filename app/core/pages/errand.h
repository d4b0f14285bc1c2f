#pragma once
#include <QVariantMap>
#include <memory>

// What the user has begun with one page, and goes on with in all that he opens from there: the same errand.
struct Errand {
    QString page; // the first one
    QVariantMap properties;

    // What opens next begins another one: it was chosen from a menu, say, or comes by itself.
    static void begin();

    // That of the page in which the user has clicked or typed last. None: the new page begins one.
    static std::shared_ptr<const Errand> of(const QString &page, const QVariantMap &properties);
};
