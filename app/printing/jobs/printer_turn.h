#pragma once
#include "core/turn.h"
#include "printing/printers/saved_printer.h"

// A place in the line before a printer, for as long as this lives. Jobs and checks all take one, because some
// printers accept one connection only. Bluetooth printers share a line, as they share the link.
class PrinterTurn : public Turn {
public:
    explicit PrinterTurn(const SavedPrinter &printer);
};
