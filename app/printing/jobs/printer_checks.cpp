#include "printing/jobs/printer_checks.h"
#include "platform/platform_services.h"
#include "printing/jobs/printer_turn.h"
#include "printing/printers/printer_address.h"

namespace printerChecks {
QCoro::Task<bool> answersOnNetwork(QString host, std::chrono::milliseconds timeout)
{
    host = printerAddress::host(host);
    if (host.isEmpty() || !platformServices().networkPrinters) co_return false;
    const PrinterTurn turn(SavedPrinter::onNetwork({}, host));
    co_await turn.come();
    co_return co_await platformServices().networkPrinters->isReachable(host, timeout);
}

QCoro::Task<QList<SavedPrinter>> listDevices()
{
    QList<SavedPrinter> printers;
    if (Spooler *spooler = platformServices().spooler.get())
        for (const QString &name : co_await spooler->installedPrinters())
            printers += SavedPrinter::installed(name);
    co_return printers;
}

QCoro::Task<bool> isPresentFor(SavedPrinter printer)
{
    const QList<SavedPrinter> installed = co_await listDevices();
    if (printer.sysName.isEmpty()) co_return !installed.isEmpty() && !printer.vendorId && !printer.productId;
    co_return installed.contains(SavedPrinter::installed(printer.sysName));
}

QCoro::Task<bool> connectsOverBluetooth(QString mac, bluetooth::Pace pace)
{
    if (mac.isEmpty()) co_return false;
    const PrinterTurn turn(SavedPrinter::paired({}, mac));
    co_await turn.come();
    co_return co_await bluetooth::connectAnew(mac, pace);
}

QCoro::Task<bool> reach(SavedPrinter printer)
{
    if (printer.type == printerType::wifi) co_return co_await answersOnNetwork(printer.ip);
    if (printer.type == printerType::usb) co_return co_await isPresentFor(printer);
    if (printer.type == printerType::bluetooth) co_return co_await connectsOverBluetooth(printer.mac);
    co_return printer.type == printerType::regular; // the system's dialog is always there
}
} // namespace printerChecks
