#pragma once
#include "catalogue/labels/label_output.h"
#include "printing/printers/saved_printer.h"
#include <QCoroTask>

// The ways of labels to paper. They ask what they need to know, and tell the user how it ended.
namespace labelPrinting {
// The printer of the role "barcode". Where none is saved, the printers' settings open.
QCoro::Task<std::optional<SavedPrinter>> choosePrinter(bool forceAsk);

QCoro::Task<bool> print(LabelOutput output); // true: handed over
QCoro::Task<bool> savePdf(LabelOutput output);
} // namespace labelPrinting
