#pragma once
#include <QObject>
#include <QtQml/qqmlregistration.h>

// Days as they are typed: "310828", "31-8-2028", or as packets have it "08/28" or "082028", which is the
// first or the last day of that month. A form keeps a day as "2028-08-31".
class TypedDay : public QObject {
    Q_OBJECT
    QML_ELEMENT
    QML_SINGLETON
public:
    using QObject::QObject;

    Q_INVOKABLE static QString read(const QString &text, bool endsMonth); // what is no day stays as it is
    Q_INVOKABLE static QString shown(const QString &day);
    Q_INVOKABLE static bool hasPassed(const QString &day);
    static bool isDay(const QString &text);
};
