#include "printing/bill/invoice_print.h"
#include "bills/bill_reading.h"
#include "business/add_busines_provider.h"
#include "core/translation_service.h"
#include "core/turn.h"
#include "dialogs/dialogs.h"
#include "dialogs/messages.h"
#include "paper/receipts/receipts.h"
#include "printing/bill/outcome_words.h"
#include "printing/bill/receipt_job.h"
#include "printing/printers/printer_role.h"
#include "printing/printers/saved_printers_store.h"
#include "printing/roles/printer_questions.h"

using namespace Qt::StringLiterals;
using namespace std::chrono_literals;

static QCoro::Task<std::optional<SavedPrinter>> askToConnectCounterPrinter(QString message)
{
    return askToConnect(printerRole::counter, qsTr("counterprinter"), message);
}

// A bill that doesn't come says nothing of the printer, which keeps its role.
static QCoro::Task<bool> askToTryAgain()
{
    return dialogs::ask({.title = qsTr("counterbillnotloaded"),
                         .message = BillSettings::failure(),
                         .confirm = qsTr("retry"),
                         .cancel = qsTr("printnotnow"),
                         .comesByItself = true});
}

// None also when another business is selected: its settings would be printed around the bill.
static QCoro::Task<std::optional<BillOnPaper>> fetchBill(int businessId, QString orderId)
{
    const BillReading reading(orderId);
    FetchedBill fetched = co_await reading.bill();
    if (!fetched.failure.isEmpty()) fetched = co_await fetchBill(orderId); // an answer gets lost at times
    utils::showWarning(fetched.failure);
    if (!fetched.bill || business->id() != businessId) co_return std::nullopt;
    const bool areKnown = (co_await reading.settings()).toBool();
    if (!areKnown || business->id() != businessId) co_return std::nullopt;
    co_return BillOnPaper{
        .bill = *fetched.bill, .settings = BillSettings::current(), .logo = {}, .upiLink = {}};
}

static QCoro::Task<bool> printAtCounter(int businessId, QString orderId, int session)
{
    std::optional<SavedPrinter> printer = savedPrintersStore->getRolePrinter(printerRole::counter);
    if (!printer) printer = co_await askToConnectCounterPrinter(qsTr("nocounterprinter"));

    std::optional<BillOnPaper> paper;
    while (printer && session == Session::number()) {
        const Loading loading = dialogs::showPelloraLoading(qsTr("printingbill"));
        loading.closeAfter(10s); // the waiter has other guests
        if (!paper) paper = co_await fetchBill(businessId, orderId);
        if (!paper) {
            loading.close();
            if (session != Session::number() || !co_await askToTryAgain()) break;
            continue;
        }
        const PrintJob job =
            co_await printReceipt({.printer = *printer, .session = session}, *paper, receipts::counter);
        if (job.outcome == PrintJob::HandedOver) co_return true;
        loading.close();
        if (session != Session::number()) break;
        printer = co_await askToConnectCounterPrinter(
            qsTr("counterprinterfailed", {{"why", outcomeWords::ofFailure(job)}}));
    }
    co_return false;
}

// One bill after the other: the printer that the user names for the first also serves those behind it.
QCoro::Task<bool> InvoicePrint::printRequestedBill(int businessId, QString orderId)
{
    const int session = Session::number();
    const Turn turn(u"requested bills"_s);
    co_await turn.come();
    co_return session == Session::number() && co_await printAtCounter(businessId, orderId, session);
}
