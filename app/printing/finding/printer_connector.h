#pragma once
#include "printing/printers/saved_printer.h"
#include <QCoroTask>
#include <QObject>

// Tries a printer that was found, and saves it as the active one. That closes the sheet in which this lies,
// with the printer as its answer; after a failure the sheet stays.
class PrinterConnector : public QObject {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(bool connecting READ connecting NOTIFY changed)
    Q_PROPERTY(QString failure READ failure NOTIFY changed)   // of the last try over Bluetooth
    Q_PROPERTY(QString linkedId READ linkedId NOTIFY changed) // of the printer at the Bluetooth link
public:
    using QObject::QObject;

    // For a network or installed printer, also without a sheet: behind a loader, and with a word at the end.
    static QCoro::Task<bool> connectDevice(SavedPrinter printer);

    Q_INVOKABLE void connectTo(const SavedPrinter &printer) { connectAndClose(printer); }
    Q_INVOKABLE void openBluetoothSettings();

    bool connecting() const { return m_connecting; }
    QString failure() const { return m_failure; }
    QString linkedId() const;

Q_SIGNALS:
    void changed();
    void backFromSettings(); // where the user may have paired a printer

private:
    void noteReturn(Qt::ApplicationState state);
    QCoro::Task<void> connectAndClose(SavedPrinter printer);
    QCoro::Task<bool> connectPaired(SavedPrinter printer);

    QString m_failure;
    bool m_connecting = false;
};
