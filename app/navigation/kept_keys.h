#pragma once
#include <functional>

class QKeyEvent;
class QQuickItem;
class QString;

// Keys that come too early are kept as a text, with Enter as \r, until their field has the keyboard.
bool keepKey(QString &text, const QKeyEvent &key); // false: it types nothing
void typeKept(const QString &text,
              const std::function<QQuickItem *()> &field); // null: the keyboard is elsewhere
