#pragma once
#include <QKeyEvent>
#include <QList>
#include <functional>
#include <memory>

class QQuickItem;

bool typesText(const QKeyEvent &key);  // a character, and no command
void pressAgain(const QKeyEvent &key); // past the filters that have seen it

// What is typed too early, until its field has the keyboard.
class KeptKeys {
public:
    bool keep(const QKeyEvent &key); // false: it is none that types
    bool isEmpty() const { return m_keys.isEmpty(); }
    void typeInto(const std::function<QQuickItem *()> &field) const; // null: the keyboard is elsewhere

private:
    QList<std::shared_ptr<QKeyEvent>> m_keys;
};
