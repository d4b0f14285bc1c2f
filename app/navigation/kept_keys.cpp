#include "navigation/kept_keys.h"
#include <QCoreApplication>
#include <QKeyEvent>
#include <QQuickItem>

// An Enter before the first character is the second half of the one that has led here.
bool keepKey(QString &text, const QKeyEvent &key)
{
    const bool isEnter = key.key() == Qt::Key_Return || key.key() == Qt::Key_Enter;
    if (!key.text().isEmpty() && key.text().front().isPrint())
        text += key.text(); // all of it: the 75 of "neem 75" is no quantity, nor is 1.5 one of 15
    else if (text.isEmpty())
        return false;
    else if (key.key() == Qt::Key_Backspace)
        text.chop(1);
    else if (isEnter && !key.isAutoRepeat())
        text += u'\r';
    else
        return isEnter;
    return true;
}

// To the field, not to its window, where the scanner would hear them again.
void typeKept(const QString &text, const std::function<QQuickItem *()> &field)
{
    for (const QChar character : text) {
        QKeyEvent key(QEvent::KeyPress, character == u'\r' ? Qt::Key_Return : 0, {}, character);
        if (QQuickItem *holder = field()) QCoreApplication::sendEvent(holder, &key);
    }
}
