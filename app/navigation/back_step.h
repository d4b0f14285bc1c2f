#pragma once
#include "core/pages/open_page.h"
#include <QQmlEngine>
#include <functional>

// What the back arrows and the back keys (Escape, Back, Alt+Left) do. Each asks before a page with unsaved
// input closes. Where there is nothing to go back to they offer to leave the application, except Escape.
class BackStep : public QObject {
    Q_OBJECT
    QML_ELEMENT
    QML_SINGLETON
public:
    // Closes that page. From the main screen's own root, which stays, it closes the newest page beside it.
    Q_INVOKABLE static void go(OpenPage *from);
    // The same for a KeyEvent, which it accepts if that is a back key. A repeated key does nothing, nor does
    // Escape in a sheet with unsaved input. A page's or sheet's "Cancel" is pressed if it has one.
    Q_INVOKABLE static void take(QObject *keyEvent, OpenPage *from);
    // F9 saves a bill, and F2 begins the next one: they end what lies over that, F2 only a sheet, and then go
    // on to what lies beneath.
    Q_INVOKABLE static void pressBeneath(int key = Qt::Key_F9);

    // Handed in by those who know.
    static void onLeave(std::function<void()> offer);
    // While a page is locked, there is nothing to go back to from it.
    static void lock(const QString &page, std::function<bool()> isLocked);
};
