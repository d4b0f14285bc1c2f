/*
 * Presents the stored role assignments to the settings and passes changes on to the store and the
 * picker. It holds no state: each property is worked out when read, and the store's changed()
 * makes them be read again. Messages are shown after the store has the change.
 */
#include "printing/settings/printer_roles.h"
#include "core/translation_service.h"
#include "dialogs/messages.h"
#include "printing/printers/saved_printers_store.h"
#include "printing/roles/role_printer.h"

PrinterRoles::PrinterRoles(QObject *parent) : QObject(parent)
{
    connect(&appContainer.read(savedPrintersStore), &SavedPrintersStore::changed, this,
            &PrinterRoles::changed);
}

QStringList PrinterRoles::roles() const
{
    return printerRole::inSettings();
}

QVariantMap PrinterRoles::printerNames() const
{
    QVariantMap names;
    for (const QString &role : roles())
        if (const auto printer = savedPrintersStore->getRolePrinter(role)) names[role] = printer->name;
    return names;
}

QVariantMap PrinterRoles::onlyPrinter() const
{
    QVariantMap names;
    for (const QString &role : roles())
        if (savedPrintersStore->getRolePrinterId(role).isEmpty())
            if (const auto printer = printerWithoutAsking(role)) names[role] = printer->name;
    return names;
}

bool PrinterRoles::isThereAChoice() const
{
    // With no saved printer this is true as well: bills can have the system's printer, which need
    // not be in the list.
    return savedPrintersStore->getAll().size() != 1;
}

bool PrinterRoles::billsArePages() const
{
    const auto printer = savedPrintersStore->getRolePrinter(printerRole::invoice);
    return printer && printer->type == printerType::regular;
}

QString PrinterRoles::label(const QString &role) const
{
    return roleLabel(role);
}

QCoro::Task<void> PrinterRoles::pick(QString role)
{
    // Being static, this touches no member after the wait, so the settings may close meanwhile.
    // Without a choice there is no message.
    if (const auto chosen = co_await showRolePrinterPicker(role, PickedFor::Settings)) tell(role, *chosen);
}

void PrinterRoles::printBillsAsPages()
{
    const SavedPrinter regular = SavedPrinter::regular();
    // The id works without a saved entry, because the store's find() knows the system's printer.
    savedPrintersStore->setRolePrinterId(printerRole::invoice, regular.id);
    tell(printerRole::invoice, regular);
}

void PrinterRoles::tell(const QString &role, const SavedPrinter &printer)
{
    Util::showSnackBar(qsTr("roleprinterset", {{"role", roleLabel(role)}, {"name", printer.name}}));
}

void PrinterRoles::resetRolePrinter(const QString &role)
{
    savedPrintersStore->clearRolePrinterId(role);
    Util::showSnackBar(qsTr("roleprinterreset", {{"role", roleLabel(role)}}));
}
