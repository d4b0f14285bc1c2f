#pragma once
#include "platform/print_outcome.h"
#include <QCoroTask>
#include <QList>
#include <QString>

// The one link to a Bluetooth printer.
class BluetoothLink {
public:
    struct Device {
        QString name;
        QString address;
        bool operator==(const Device &) const = default;
    };
    virtual ~BluetoothLink() = default;
    virtual QCoro::Task<bool> hasAdapter() = 0;
    virtual QCoro::Task<bool> isEnabled() = 0;                // off also without an adapter
    virtual QCoro::Task<QList<Device>> pairedDevices() = 0;   // printers or not
    virtual QCoro::Task<bool> connectTo(QString address) = 0; // in place of the link that is open
    virtual bool isConnected() const = 0;
    virtual void disconnect() = 0;
    virtual QCoro::Task<PrintOutcome> write(QByteArray bytes) = 0;
    virtual bool openSettings() = 0; // the system's, where devices are paired; false: it has none
};
