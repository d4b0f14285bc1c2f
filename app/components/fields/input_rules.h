#pragma once
#include <QObject>
#include <QtQml/qqmlregistration.h>

// Applies a validator for a text of several lines, which takes none by itself.
class InputRules : public QObject {
    Q_OBJECT
    QML_ELEMENT
    QML_SINGLETON
public:
    using QObject::QObject;

    // What the validator makes of the typed text; `before`, if it refuses it.
    Q_INVOKABLE static QString allowed(QObject *rules, QString typed, const QString &before);
};
