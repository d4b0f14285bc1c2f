#pragma once
#include "printing/printers/saved_printer.h"
#include <QCoroTask>

// A paper waits that has no printer, or whose printer has failed: leads to another one if the user agrees.
QCoro::Task<std::optional<SavedPrinter>> askToConnect(QString role, QString title, QString message);

// A printer that was connected or put to use gets the bills only if the user says so.
QCoro::Task<void> offerBillsTo(SavedPrinter printer);
