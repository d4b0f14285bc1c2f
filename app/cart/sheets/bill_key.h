#pragma once
#include <QObject>
#include <QtQml/qqmlregistration.h>

// F9 in what lies over a bill ends that first, and then saves the bill.
class BillKey : public QObject {
    Q_OBJECT
    QML_ELEMENT
public:
    using QObject::QObject;

    Q_INVOKABLE bool take(int key, bool isHeld); // false: it is another one

Q_SIGNALS:
    void pressed(); // to end it; nothing is saved while it stays open, or if another sheet has followed
};
