#pragma once
#include "printing/finding/printer_search.h"

// The active printer as the settings show it: whether it has been reached while they are open.
class ActivePrinter : public QObject {
    Q_OBJECT
    QML_ELEMENT
    QML_UNCREATABLE("The printer settings have one")
    Q_PROPERTY(SavedPrinter printer READ printer NOTIFY changed)
    Q_PROPERTY(QString liveId READ liveId NOTIFY changed) // its id once it has been reached, else empty
public:
    explicit ActivePrinter(QObject *parent);

    SavedPrinter printer() const;
    QString liveId() const;

    QCoro::Task<void> check(); // a Bluetooth printer is not connected for that
    void setReached(const QString &id);
    QCoro::Task<bool> switchActivePrinter(SavedPrinter printer);
    Q_INVOKABLE void autoConnectIfAvailable(PrinterSearch *scan);

Q_SIGNALS:
    void changed();

private:
    QString m_reachedId;
    int m_newest = 0; // of what tells whether it is reached
};
