#pragma once
#include "core/answer.h"
#include "printing/printers/saved_printer.h"

// A place in the line before a printer, for as long as this lives. Jobs and checks all take one, because some
// printers accept one connection only. Bluetooth printers share a line, as they share the link.
//
//     const PrinterTurn turn(printer);
//     co_await turn.come();
class PrinterTurn {
public:
    explicit PrinterTurn(const SavedPrinter &printer);
    ~PrinterTurn();
    Q_DISABLE_COPY_MOVE(PrinterTurn)

    Answer come() const { return m_before; }

private:
    QString m_line;
    Answer m_before;
    Answer m_over;
};
