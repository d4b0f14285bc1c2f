#pragma once
#include <QKeyEvent>
#include <QList>
#include <memory>

bool typesText(const QKeyEvent &key);  // a character, and no command
void pressAgain(const QKeyEvent &key); // at once, to whatever has the keyboard by now

// What is typed too early.
class KeptKeys {
public:
    bool keep(const QKeyEvent &key);   // false: it belongs to what came before
    void type() const;                 // as if it came now: what one key opens gets the next
    KeptKeys typeFunctionKeys() const; // those before any text: they need no field. The others are left
    bool isEmpty() const { return m_keys.isEmpty(); }
    QString text() const; // from the first to the last word

private:
    QList<std::shared_ptr<QKeyEvent>> m_keys;
};
