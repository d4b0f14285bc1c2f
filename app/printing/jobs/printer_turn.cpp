#include "printing/jobs/printer_turn.h"
#include "printing/printers/printer_address.h"

static QString lineOf(const SavedPrinter &printer)
{
    if (printer.type == printerType::wifi) return printer.type + printerAddress::host(printer.ip);
    return printer.type == printerType::usb ? printer.type + printer.sysName : printerType::bluetooth;
}

PrinterTurn::PrinterTurn(const SavedPrinter &printer) : Turn(lineOf(printer)) {}
