/*
 * Opens a serial connection to a Bluetooth device and hands it back as a plain QIODevice, so that
 * callers need no Qt Bluetooth.
 */
#include "platform/qt/linux/bluetooth_sockets.h"
#include "platform/qt/printing/socket_job.h"
#include <QBluetoothSocket>

class QtBluetoothSockets : public BluetoothSockets {
    QCoro::Task<std::unique_ptr<QIODevice>> open(QString address) override
    {
        auto socket = std::make_unique<QBluetoothSocket>(QBluetoothServiceInfo::RfcommProtocol);
        Alarm alarm;
        // Success and failure both end the wait, as does the time limit, so only the socket's
        // state afterwards tells which it was.
        QObject::connect(socket.get(), &QBluetoothSocket::connected, &alarm, &Alarm::ring);
        QObject::connect(socket.get(), &QBluetoothSocket::errorOccurred, &alarm, &Alarm::ring);
        socket->connectToService(QBluetoothAddress(address),
                                 QBluetoothUuid(QBluetoothUuid::ServiceClassUuid::SerialPort));
        co_await alarm.rungWithin(printerPatience);
        if (socket->state() != QBluetoothSocket::SocketState::ConnectedState) {
            qCWarning(transports) << "no link to" << address << socket->errorString();
            socket.reset();
        }
        co_return std::unique_ptr<QIODevice>(std::move(socket));
    }
};

// C linkage keeps the name unmangled; it must equal the string that BluezLink gives to m_sockets.
extern "C" Q_DECL_EXPORT BluetoothSockets *makeBluetoothSockets()
{
    return new QtBluetoothSockets;
}
