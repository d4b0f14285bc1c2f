#include "printing/bill/bill_print.h"
#include "core/translation_service.h"
#include "dialogs/dialogs.h"
#include "dialogs/messages.h"
#include "paper/pages/pages.h"
#include "paper/receipts/receipts.h"
#include "printing/bill/outcome_words.h"
#include "printing/bill/receipt_job.h"
#include "printing/finding/printer_sheets.h"
#include "printing/jobs/print_queue.h"
#include "printing/jobs/printer_checks.h"
#include "printing/jobs/wifi_printer_auto_connect.h"
#include "printing/printers/printer_preferences.h"
#include "printing/printers/saved_printers_store.h"
#include "printing/roles/role_printer.h"
#include <QCoroTimer>

using namespace Qt::StringLiterals;
using namespace std::chrono_literals;

static SavedPrinter saveForBills(const SavedPrinter &chosen)
{
    savedPrintersStore->setRolePrinterId(printerRole::invoice, chosen.id);
    return savedPrintersStore->upsert(chosen);
}

QCoro::Task<bool> BillPrint::run(bool forceAsk)
{
    const std::optional<SavedPrinter> printer = co_await resolveRolePrinter(printerRole::invoice, forceAsk);
    if (!printer) co_return !forceAsk && co_await showChoosePrinterTypeSheet();
    if (printer->type == printerType::regular) co_return co_await printRegular();
    if (printer->type == printerType::wifi) co_return co_await handleWifiPrint(*printer);
    if (printer->type == printerType::usb) co_return co_await handleUsbPrint(*printer);
    co_return co_await handleBluetoothPrint(*printer);
}

QCoro::Task<bool> BillPrint::showChoosePrinterTypeSheet()
{
    const QString type = (co_await ask(u"PrinterTypeSheet"_s)).toString();
    if (type.isEmpty()) co_return false;
    printerPreferences::setType(type);
    if (type == printerType::regular) co_return co_await printRegular();
    if (type == printerType::wifi) co_return co_await handleWifiPrint(SavedPrinter::onNetwork({}, {}));
    tell(qsTr("connectusbfirst"));
    co_return false;
}

QCoro::Task<bool> BillPrint::printRegular()
{
    m_paper.page = printerPreferences::pageSize();
    const std::optional<PrintOutcome> outcome = co_await printQueue::printPages(
        pages::documentName(m_paper.bill), QPageSize(QPageSize::A4),
        [paper = m_paper](QPagedPaintDevice &device) { return pages::print(paper, device); });
    if (outcome && outcome != PrintOutcome::HandedOver) tell(qsTr("billnotprinted"));
    co_return outcome == PrintOutcome::HandedOver;
}

QCoro::Task<bool> BillPrint::handleWifiPrint(SavedPrinter printer)
{
    if (printer.ip.isEmpty()) {
        printer.ip = printerPreferences::ip();
        printer.paperSize = printerPreferences::paperSize();
    }
    if (printer.ip.isEmpty()) {
        const std::optional<SavedPrinter> chosen = printerIn(co_await ask(u"InvoiceWifiPickerSheet"_s));
        if (!chosen) co_return false;
        printer = saveForBills(SavedPrinter::onNetwork(u"WiFi Printer (%1)"_s.arg(chosen->ip), chosen->ip));
    }
    if (!wifiPrinterAutoConnect->connected()) wifiPrinterAutoConnect->checkNow();
    const Loading loading = dialogs::showLoading();
    co_return tell(co_await printReceipt(jobFor(printer), m_paper, receipts::bill));
}

QCoro::Task<bool> BillPrint::handleUsbPrint(SavedPrinter printer)
{
    const Loading loading = dialogs::showPelloraLoading(qsTr("printinginvoice"));
    co_return tell(co_await printReceipt(jobFor(printer), m_paper, receipts::bill));
}

QCoro::Task<bool> BillPrint::handleBluetoothPrint(SavedPrinter printer)
{
    if (!co_await bluetooth::isBtEnabled()) {
        co_await QCoro::sleepFor(2s); // it may be coming on
        if (!co_await bluetooth::isBtEnabled()) {
            tell(qsTr("turnonbluetoothandretry"));
            co_return false;
        }
    }
    if (printer.mac.isEmpty()) printer.mac = printerPreferences::mac();
    if (!printer.mac.isEmpty() && m_session == Session::number()) {
        const Loading loading = dialogs::showPelloraLoading(qsTr("connectingsavedprinter"));
        if (co_await printerChecks::connectsOverBluetooth(printer.mac))
            co_return co_await printOverOpenLink(printer);
        tell(qsTr("savedprinterunavailable"));
    }
    co_return co_await showPrinterListAndPrint();
}

QCoro::Task<bool> BillPrint::showPrinterListAndPrint()
{
    const std::optional<SavedPrinter> chosen = printerIn(co_await ask(u"PrinterListSheet"_s));
    co_return chosen &&co_await printOverOpenLink(saveForBills(*chosen));
}

QCoro::Task<bool> BillPrint::printOverOpenLink(SavedPrinter printer)
{
    const Loading loading = dialogs::showPelloraLoading(qsTr("printinginvoice"));
    PrintJob job = jobFor(printer);
    job.usesOpenLink = true;
    co_return tell(co_await printReceipt(job, m_paper, receipts::bluetooth));
}

QCoro::Task<QVariant> BillPrint::ask(QString sheet) const
{
    if (!m_asker || m_session != Session::number()) co_return QVariant();
    co_return co_await Util::showAdaptiveSheet(sheet);
}

bool BillPrint::tell(const PrintJob &ended) const
{
    tell(outcomeWords::ofBill(ended));
    return ended.outcome == PrintJob::HandedOver;
}

void BillPrint::tell(const QString &text) const
{
    if (m_session == Session::number()) Util::showSnackBar(text);
}
