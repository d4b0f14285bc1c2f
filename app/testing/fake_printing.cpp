#include "testing/fake_printing.h"
#include <QBuffer>
#include <QCoroTimer>
#include <QHostAddress>
#include <QPdfWriter>

template <typename T>
static QCoro::Task<T> later(T answer)
{
    co_await QCoro::sleepFor(std::chrono::milliseconds(1));
    co_return answer;
}

static bool isLoopback(const QString &host)
{
    return host == u"localhost" || QHostAddress(host).isLoopback();
}

QCoro::Task<bool> LoopbackPrinters::isReachable(QString host, std::chrono::milliseconds timeout)
{
    return isLoopback(host) ? QtNetworkPrinters::isReachable(host, timeout) : later(false);
}

QCoro::Task<PrintOutcome> LoopbackPrinters::send(QString host, QByteArray bytes)
{
    return isLoopback(host) ? QtNetworkPrinters::send(host, bytes) : later(PrintOutcome::NotSent);
}

QCoro::Task<QStringList> FakeSpooler::installedPrinters()
{
    return later(printers);
}

QCoro::Task<PrintOutcome> FakeSpooler::printRaw(QString printer, QByteArray bytes)
{
    const PrintOutcome result = printers.contains(printer) ? outcome : PrintOutcome::NotSent;
    if (result != PrintOutcome::NotSent) jobs.append({printer, bytes});
    return later(result);
}

QCoro::Task<bool> FakeBluetoothLink::hasAdapter()
{
    return later(isThere);
}

QCoro::Task<bool> FakeBluetoothLink::isEnabled()
{
    return later(enabled);
}

QCoro::Task<QList<BluetoothLink::Device>> FakeBluetoothLink::pairedDevices()
{
    return later(paired);
}

QCoro::Task<bool> FakeBluetoothLink::connectTo(QString address)
{
    attempts.append(address);
    const bool isPaired =
        std::ranges::any_of(paired, [&](const Device &device) { return device.address == address; });
    connected = enabled && isPaired && refusals == 0 ? address : QString();
    if (refusals > 0) --refusals;
    return later(isConnected());
}

QCoro::Task<PrintOutcome> FakeBluetoothLink::write(QByteArray bytes)
{
    const PrintOutcome result = isConnected() ? outcome : PrintOutcome::NotSent;
    if (result != PrintOutcome::NotSent) jobs.append({connected, bytes});
    if (result != PrintOutcome::HandedOver) disconnect();
    return later(result);
}

QCoro::Task<std::optional<PrintOutcome>> FakePrintDialog::print(QString documentName, QPageSize size,
                                                                Painter paint, bool isAskedFor)
{
    ++shown;
    wasAskedFor = isAskedFor;
    pageSize = size;
    if (!outcome || outcome == PrintOutcome::NotSent || outcome == PrintOutcome::MadeWay)
        return later(outcome);

    QBuffer pdf;
    pdf.open(QIODevice::WriteOnly);
    QPdfWriter pages(&pdf);
    pages.setPageLayout(QPageLayout(size, QPageLayout::Portrait, {}));
    if (!paint(pages)) return later(std::optional(PrintOutcome::NotSent));
    jobs.append({documentName, pdf.data()});
    return later(outcome);
}

void registerFakePrinting()
{
    PlatformServices &services = platformServices();
    services.bluetoothLink = std::make_unique<FakeBluetoothLink>();
    services.networkPrinters = std::make_unique<LoopbackPrinters>();
    services.printDialog = std::make_unique<FakePrintDialog>();
    // A network in which nothing answers: no TestNetwork lies in 127.0.
    services.scanAddresses = std::make_unique<GivenScanAddresses>(QStringList{QStringLiteral("127.0.90.1")});
    services.spooler = std::make_unique<FakeSpooler>();
}

LoopbackPrinters &loopbackPrinters()
{
    return static_cast<LoopbackPrinters &>(*platformServices().networkPrinters);
}

FakeSpooler &fakeSpooler()
{
    return static_cast<FakeSpooler &>(*platformServices().spooler);
}

FakeBluetoothLink &fakeBluetoothLink()
{
    return static_cast<FakeBluetoothLink &>(*platformServices().bluetoothLink);
}

FakePrintDialog &fakePrintDialog()
{
    return static_cast<FakePrintDialog &>(*platformServices().printDialog);
}
