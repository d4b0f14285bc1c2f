#pragma once
#include <QObject>
#include <QtQml/qqmlregistration.h>

// Passes a text or a file on to other programs: copied, saved, or shown in its folder, as the user chooses.
class Share : public QObject {
    Q_OBJECT
    QML_ELEMENT
    QML_SINGLETON
public:
    using QObject::QObject;
    Q_INVOKABLE static void open(const QString &text, const QString &file = {}); // either may be empty
};
