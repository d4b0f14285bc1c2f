#pragma once
#include "platform/platform_services.h"
#include "platform/qt/printing/qt_network_printers.h"

// The ways to a printer that registerTestServices() puts in place; a test reaches them as `fakeSpooler()` and
// so on. Like the real ones, they answer later.

// The real transport, but only to loopback: any other host is unreachable, without a packet or a look-up.
class LoopbackPrinters : public QtNetworkPrinters {
public:
    LoopbackPrinters()
    {
        lingering = std::chrono::milliseconds(50);
        busyFor = std::chrono::milliseconds(0);
    }
    QCoro::Task<bool> isReachable(QString host, std::chrono::milliseconds timeout) override;
    QCoro::Task<PrintOutcome> send(QString host, QByteArray bytes) override;
};

struct FakeJob {
    QString printer; // its name or address; in the dialog, the document's name
    QByteArray bytes;
};

class FakeSpooler : public Spooler {
public:
    QCoro::Task<QStringList> installedPrinters() override;
    QCoro::Task<PrintOutcome> printRaw(QString printer, QByteArray bytes) override;

    QStringList printers;
    PrintOutcome outcome = PrintOutcome::HandedOver; // for a printer that is installed
    QList<FakeJob> jobs;                             // all but those that were not sent
};

class FakeBluetoothLink : public BluetoothLink {
public:
    QCoro::Task<bool> hasAdapter() override;
    QCoro::Task<bool> isEnabled() override;
    QCoro::Task<QList<Device>> pairedDevices() override;
    QCoro::Task<bool> connectTo(QString address) override;
    bool isConnected() const override { return !connected.isEmpty(); }
    void disconnect() override { connected.clear(); }
    QCoro::Task<PrintOutcome> write(QByteArray bytes) override;
    bool openSettings() override { return ++settingsOpened; }

    bool isThere = true; // the adapter
    bool enabled = false;
    QList<Device> paired; // only these connect
    int refusals = 0;     // so many of the next attempts fail
    PrintOutcome outcome = PrintOutcome::HandedOver;
    QStringList attempts;
    QString connected;
    QList<FakeJob> jobs;
    int settingsOpened = 0;
};

class FakePrintDialog : public PrintDialog {
public:
    QCoro::Task<std::optional<PrintOutcome>> print(QString documentName, QPageSize size, Painter paint,
                                                   bool isAskedFor) override;

    std::optional<PrintOutcome> outcome = PrintOutcome::HandedOver; // nothing: the user dismisses it
    int shown = 0;
    bool wasAskedFor = false;
    QPageSize pageSize;
    QList<FakeJob> jobs; // as PDF
};

void registerFakePrinting();
LoopbackPrinters &loopbackPrinters();
FakeSpooler &fakeSpooler();
FakeBluetoothLink &fakeBluetoothLink();
FakePrintDialog &fakePrintDialog();
