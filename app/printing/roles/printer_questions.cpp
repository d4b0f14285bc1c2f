/*
 * Asks the user two yes-or-no questions about printers and acts on the answer. Agreeing to connect
 * leads to the settings or to the picker, whose result is returned; agreeing to the bills stores
 * the printer for the invoice role.
 */
#include "printing/roles/printer_questions.h"
#include "core/translation_service.h"
#include "dialogs/dialogs.h"
#include "printing/printers/saved_printers_store.h"
#include "printing/roles/role_printer.h"

QCoro::Task<std::optional<SavedPrinter>> askToConnect(QString role, QString title, QString message)
{
    if (!co_await dialogs::ask({.title = title,
                                .message = message,
                                .confirm = qsTr("connectprinter"),
                                .cancel = qsTr("printnotnow"),
                                .comesByItself = true}))
        co_return std::nullopt;
    if (printersFor(role).isEmpty()) co_return co_await connectPrinterFor(role);
    // For bills, OnePaper lets the system's dialog print this one without becoming their printer
    // for good. Another printer picked there still gets the role.
    const bool isForBills = role == printerRole::invoice;
    co_return co_await showRolePrinterPicker(role, isForBills ? PickedFor::OnePaper : PickedFor::Role);
}

QCoro::Task<void> offerBillsTo(SavedPrinter printer)
{
    const std::optional<SavedPrinter> present = printerWithoutAsking(printerRole::invoice);
    // Bills may already go to this printer without being assigned, as when it is the only one
    // saved; then there is nothing to ask. With two printers and no assignment, the question comes
    // without a message.
    if (present && present->id == printer.id) co_return;
    const QString message = present ? qsTr("billsprintedon", {{"name", present->name}}) : QString();
    if (co_await dialogs::ask({.title = qsTr("printbillson", {{"name", printer.name}}),
                               .message = message,
                               .cancel = qsTr("no")}))
        savedPrintersStore->setRolePrinterId(printerRole::invoice, printer.id);
}
