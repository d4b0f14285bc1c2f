#pragma once
#include "platform/bluetooth_link.h"
#include "platform/qt/linux/bluetooth_sockets.h"
#include "platform/qt/on_first_use.h"

// Qt has no list of paired devices, so BlueZ is asked over D-Bus. Where that is missing, Bluetooth is off.
class BluezLink : public BluetoothLink {
public:
    QCoro::Task<bool> hasAdapter() override;
    QCoro::Task<bool> isEnabled() override;
    QCoro::Task<QList<Device>> pairedDevices() override;
    QCoro::Task<bool> connectTo(QString address) override;
    bool isConnected() const override;
    void disconnect() override;
    QCoro::Task<PrintOutcome> write(QByteArray bytes) override;
    bool openSettings() override;

    std::chrono::milliseconds patience = printerPatience;

protected:
    virtual BluetoothSockets *sockets() { return m_sockets.get(); }

private:
    using Link = std::unique_ptr<QIODevice>;

    OnFirstUse<BluetoothSockets> m_sockets{"quorvanbluetooth", "makeBluetoothSockets"};
    std::shared_ptr<Link> m_link; // a new one for each attempt: one that finds its own gone was overtaken
};
