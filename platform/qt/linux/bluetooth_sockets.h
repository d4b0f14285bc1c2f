#pragma once
#include <QCoroTask>
#include <QIODevice>
#include <memory>

// What needs Qt Bluetooth.
class BluetoothSockets {
public:
    virtual ~BluetoothSockets() = default;
    // The device's serial port, which closes itself when the link is lost. Null: it does not answer.
    virtual QCoro::Task<std::unique_ptr<QIODevice>> open(QString address) = 0;
};
