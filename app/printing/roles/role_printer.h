#pragma once
#include "printing/printers/printer_role.h"
#include "printing/printers/saved_printer.h"
#include <QCoroTask>

QString roleLabel(const QString &role); // "Invoice"

// The printer of a role. A role without one gets the only saved printer, or the one that the user picks;
// with `forceAsk` the user always picks. None: no printer is saved, or the picker was dismissed.
QCoro::Task<std::optional<SavedPrinter>> resolveRolePrinter(QString role, bool forceAsk = false);

// Offers all saved printers, and gives the role the chosen one.
QCoro::Task<std::optional<SavedPrinter>> showRolePrinterPicker(QString role, QString markedId);
