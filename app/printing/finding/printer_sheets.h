#pragma once
#include "printing/printers/saved_printer.h"
#include <QCoroTask>

// The printer that a sheet answers with; none: it was dismissed, or has another answer.
std::optional<SavedPrinter> printerIn(const QVariant &answer);

// Connects a kitchen printer on the spot. True: one was saved, and is the active one now.
QCoro::Task<bool> showKOTChoosePrinterTypeSheet();
