#include "printing/roles/printer_questions.h"
#include "core/translation_service.h"
#include "dialogs/dialogs.h"
#include "printing/printers/saved_printers_store.h"
#include "printing/roles/role_printer.h"

using namespace Qt::StringLiterals;

QCoro::Task<std::optional<SavedPrinter>> askToConnect(QString role, QString title, QString message)
{
    const QVariant agrees =
        co_await dialogs::childPopup(u"ConfirmSheet"_s, {{u"title"_s, title},
                                                         {u"message"_s, message},
                                                         {u"confirm"_s, qsTr("connectprinter")},
                                                         {u"comesByItself"_s, role == printerRole::counter},
                                                         {u"cancel"_s, qsTr("printnotnow")}});
    if (!agrees.toBool()) co_return std::nullopt;
    if (printersFor(role).isEmpty()) co_return co_await connectPrinterFor(role);
    const bool isForBills = role == printerRole::invoice;
    co_return co_await showRolePrinterPicker(role, isForBills ? PickedFor::OnePaper : PickedFor::Role);
}

QCoro::Task<void> offerBillsTo(SavedPrinter printer)
{
    const std::optional<SavedPrinter> present = printerWithoutAsking(printerRole::invoice);
    if (present && present->id == printer.id) co_return;
    const QString message = present ? qsTr("billsprintedon", {{"name", present->name}}) : QString();
    const QVariant agrees = co_await dialogs::childPopup(
        u"ConfirmSheet"_s, {{u"title"_s, qsTr("printbillson", {{"name", printer.name}})},
                            {u"message"_s, message},
                            {u"cancel"_s, qsTr("no")}});
    if (agrees.toBool()) savedPrintersStore->setRolePrinterId(printerRole::invoice, printer.id);
}
