#include "printing/jobs/print_queue.h"
#include "core/unfinished_work.h"
#include "platform/platform_services.h"
#include "printing/jobs/printer_checks.h"
#include "printing/jobs/printer_turn.h"
#include "printing/printers/printer_address.h"
#include <QCoroFuture>
#include <QtConcurrentRun>
#include <atomic>

using enum PrintJob::Outcome;

static QList<Answer> awaitedOutcomes;
static std::atomic_int drops; // asked by the threads that paint pages

// Why a job can't be sent, as far as that is known before it is built.
static QCoro::Task<std::optional<PrintJob::Outcome>> obstacle(SavedPrinter printer)
{
    if (printer.type == printerType::wifi) {
        if (printer.ip.isEmpty()) co_return NoAddress;
        if (printerAddress::host(printer.ip).isEmpty() || !platformServices().networkPrinters)
            co_return NotSent;
    } else if (printer.type == printerType::usb) {
        if (printer.sysName.isEmpty()) co_return NoAddress;
        if (!co_await printerChecks::isPresentFor(printer)) co_return NotInstalled;
    } else {
        if (printer.mac.isEmpty()) co_return NoAddress;
        if (!co_await bluetooth::isBtEnabled()) co_return BluetoothOff;
    }
    co_return std::nullopt;
}

static QCoro::Task<PrintOutcome> transmit(const SavedPrinter &printer, const QByteArray &bytes)
{
    PlatformServices &ways = platformServices();
    if (printer.type == printerType::wifi)
        return ways.networkPrinters->send(printerAddress::host(printer.ip), bytes);
    if (printer.type == printerType::usb) return ways.spooler->printRaw(printer.sysName, bytes);
    return ways.bluetoothLink->write(bytes);
}

static QCoro::Task<PrintJob::Outcome> carryOut(PrintJob job)
{
    const UnfinishedWork::UnderWay paper;
    const SavedPrinter &printer = job.printer;
    const PrinterTurn turn(printer);
    co_await turn.come();
    if (job.session != Session::number()) co_return Dropped;
    if (const auto found = co_await obstacle(printer)) co_return PrintJob::Outcome(*found);

    const QByteArray bytes = co_await QtConcurrent::run(job.layOut);
    if (bytes.isEmpty()) co_return NotBuilt;

    const bool needsLink = printer.type != printerType::wifi && printer.type != printerType::usb &&
                           !(job.usesOpenLink && bluetooth::linkedMac() == printer.mac);
    if (needsLink && !co_await bluetooth::connectAnew(printer.mac)) co_return NotConnected;
    if (job.session != Session::number()) co_return Dropped;

    co_return PrintJob::after(co_await transmit(printer, bytes));
}

static QCoro::Task<void> carryOutAndTell(PrintJob job, Answer outcome)
{
    outcome.give(int(co_await carryOut(job)));
    awaitedOutcomes.removeIf([](const Answer &awaited) { return awaited.isGiven(); });
}

QCoro::Task<PrintJob> printQueue::print(PrintJob job)
{
    const Answer outcome;
    awaitedOutcomes += outcome;
    carryOutAndTell(job, outcome);
    job.outcome = PrintJob::Outcome((co_await outcome).toInt());
    co_return job;
}

QCoro::Task<std::optional<PrintOutcome>> printQueue::printPages(QString documentName, QPageSize size,
                                                                PrintDialog::Painter paint, bool isAskedFor)
{
    PrintDialog *dialog = platformServices().printDialog.get();
    if (!dialog) co_return PrintOutcome::NotSent;
    const UnfinishedWork::UnderWay paper;

    // The dialog is the system's, and stays open when the session ends behind it.
    const auto isWanted = [before = drops.load()] { return drops == before; };
    std::optional<PrintOutcome> outcome = co_await dialog->print(
        documentName, size, [=](QPagedPaintDevice &device) { return isWanted() && paint(device); },
        isAskedFor);
    if (!isWanted()) outcome.reset();
    co_return outcome;
}

void printQueue::dropAll()
{
    ++drops;
    for (const Answer &outcome : std::exchange(awaitedOutcomes, {}))
        outcome.give(int(Dropped));
}
