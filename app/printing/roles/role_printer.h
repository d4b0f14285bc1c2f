#pragma once
#include "printing/printers/printer_role.h"
#include "printing/printers/saved_printer.h"
#include <QCoroTask>

QString roleLabel(const QString &role); // "Invoice"

// The saved printers for a kind of paper. Kitchen tickets and counter bills never go through the system's
// dialog, and tickets not over Bluetooth.
QList<SavedPrinter> printersFor(const QString &role);

// The printer that a role has. A role without one takes the only saved printer, unless that is the kitchen's;
// bills for the counter always ask.
std::optional<SavedPrinter> printerWithoutAsking(const QString &role);

// The printer for a paper that waits; where none goes without saying, or with `forceAsk`, the user picks it.
// None: no printer is saved, or the user did not pick one.
QCoro::Task<std::optional<SavedPrinter>> resolveRolePrinter(QString role, bool forceAsk = false);

enum class PickedFor {
    Role,     // it has no printer that works, and its paper waits
    OnePaper, // the user wants another printer: the system's dialog then prints only this paper
    Settings, // where printers are connected anyway
};

// Offers the printers for a role, and gives it the chosen one.
QCoro::Task<std::optional<SavedPrinter>> showRolePrinterPicker(QString role, PickedFor purpose);

// Leads to the printer settings, where what is connected last gets the role. None: nothing was.
QCoro::Task<std::optional<SavedPrinter>> connectPrinterFor(QString role);
