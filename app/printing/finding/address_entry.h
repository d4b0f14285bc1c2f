#pragma once
#include <QObject>
#include <QtQml/qqmlregistration.h>

// An address that is typed in a sheet. A good one closes the sheet, whose answer is the printer there.
class AddressEntry : public QObject {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(QString ifInvalid MEMBER m_ifInvalid) // what the user is told
    Q_PROPERTY(QString ifEmpty MEMBER m_ifEmpty)     // if that has words of its own
    Q_PROPERTY(bool takesNames MEMBER m_takesNames)  // such as "kitchen.local"
public:
    using QObject::QObject;
    Q_INVOKABLE void submit(const QString &typed);

private:
    QString m_ifEmpty;
    QString m_ifInvalid;
    bool m_takesNames = false;
};
