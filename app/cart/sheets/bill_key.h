#pragma once
#include <QObject>
#include <QtQml/qqmlregistration.h>

// A key of the bill, such as F9, that is pressed in what lies over it, and ends that first.
class BillKey : public QObject {
    Q_OBJECT
    QML_ELEMENT
public:
    using QObject::QObject;

    // It does its work on the bill, unless its page is still open, or another sheet has followed.
    Q_INVOKABLE void handOn(int key) const;
};
