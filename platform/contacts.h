/*
 * An interface for reading names with their phone numbers; asking for permission is a step of its
 * own.
 */
#pragma once
#include <QCoroTask>
#include <QStringList>

// The address book of this device.
class Contacts {
public:
    struct Contact {
        QString displayName;
        QStringList phones;
    };
    virtual ~Contacts() = default;
    virtual QCoro::Task<bool> requestPermission() = 0;
    virtual QCoro::Task<QList<Contact>> read() = 0;
};
