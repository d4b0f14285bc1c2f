/*
 * Takes a finished LabelOutput to a printer or into a PDF and tells the user how it ended. print
 * first asks choosePrinter: a printer of the type regular gets drawn pages through printPages, any
 * other gets the bytes of escPos as a queued job. savePdf needs no printer and writes on a worker
 * thread. The output goes by value and is copied into the lambdas, so they don't depend on the
 * caller's object.
 */
#include "catalogue/labels/label_printing.h"
#include "core/translation_service.h"
#include "dialogs/dialogs.h"
#include "dialogs/messages.h"
#include "navigation/panel_navigation_provider.h"
#include "paper/pages/pdf_file.h"
#include "platform/platform_services.h"
#include "printing/bill/outcome_words.h"
#include "printing/jobs/print_queue.h"
#include "printing/printers/saved_printers_store.h"
#include "printing/roles/role_printer.h"
#include <QCoroFuture>
#include <QtConcurrentRun>

using namespace Qt::StringLiterals;

static const QString documentName = u"Barcode labels"_s;

static QCoro::Task<bool> printThroughDialog(LabelOutput output)
{
    const std::optional<PrintOutcome> outcome =
        co_await printQueue::printPages(documentName, output.roll.pageSize(),
                                        [output](QPagedPaintDevice &device) { return output.print(device); });
    // No outcome at all is told apart from a failed one: it ends without a message.
    if (!outcome) co_return false;
    Util::showSnackBar(outcome == PrintOutcome::HandedOver ? qsTr("labelssent")
                       : outcome == PrintOutcome::BrokeOff ? qsTr("labelsbrokeoff")
                                                           : qsTr("labelsnotprinted"));
    co_return outcome == PrintOutcome::HandedOver;
}

static QString wordOf(const PrintJob &job)
{
    if (job.outcome == PrintJob::HandedOver) return qsTr("labelssent");
    return job.outcome == PrintJob::BrokeOff ? qsTr("labelsbrokeoff") : outcomeWords::ofFailure(job);
}

QCoro::Task<std::optional<SavedPrinter>> labelPrinting::choosePrinter(bool forceAsk)
{
    // With no printer saved the caller gets nullopt at once. It doesn't wait for the settings, so
    // the user has to print again afterwards.
    if (!savedPrintersStore->getAll().isEmpty())
        co_return co_await resolveRolePrinter(printerRole::barcode, forceAsk);
    Util::showSnackBar(qsTr("labelsneedprinter"));
    panelNavProvider->push(u"PrinterSettingsScreen"_s);
    co_return std::nullopt;
}

QCoro::Task<bool> labelPrinting::print(LabelOutput output)
{
    const std::optional<SavedPrinter> printer = co_await choosePrinter(false);
    if (!printer) co_return false;
    if (printer->type == printerType::regular) co_return co_await printThroughDialog(output);

    const Loading loading = dialogs::showPelloraLoading(qsTr("printinglabels"));
    // A printer saved without a roll width is taken to have Mm80.
    const PrintJob job = co_await printQueue::print(
        {*printer, [output, width = printer->roll.value_or(Roll::Mm80)] { return output.escPos(width); }});
    // A dropped job gets no message, but still counts as not printed.
    if (job.outcome != PrintJob::Dropped) Util::showSnackBar(wordOf(job));
    co_return job.outcome == PrintJob::HandedOver;
}

QCoro::Task<bool> labelPrinting::savePdf(LabelOutput output)
{
    FileDialogs *files = platformServices().fileDialogs.get();
    if (!files) co_return false;
    // Taken before the file dialog, which may stay open for long. If the session has changed by
    // the time a path comes back, nothing is written.
    const int session = Session::number();
    const QString path = co_await files->saveFile(qsTr("savelabelpdf"), documentName + u".pdf"_s);
    if (path.isEmpty() || session != Session::number()) co_return false;

    const Loading loading = dialogs::showLoading();
    const bool isWritten =
        co_await QtConcurrent::run([output, path] { return pages::writePdf(path, output.pdf()); });
    isWritten ? Util::showSnackBar(qsTr("labelssaved")) : utils::showWarning(qsTr("notsaved"));
    co_return bool(isWritten);
}
