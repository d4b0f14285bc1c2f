#pragma once
#include <QObject>
#include <QQmlEngine>
#include <functional>

// What the back arrow of a wide window does: one step back, or the offer to leave the application when there
// is nothing to go back to. An owner who has no business yet can't step back from the introduction to it.
class BackStep : public QObject {
    Q_OBJECT
    QML_ELEMENT
    QML_SINGLETON
public:
    Q_INVOKABLE static void go();
    Q_INVOKABLE static bool back(); // the same, but without the offer; false: there was no step to take

    // Handed in by those who know.
    static void onLeave(std::function<void()> offer);
    static void hasNoBusiness(std::function<bool()> answer);
};
