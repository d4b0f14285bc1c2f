#pragma once
#include "printing/jobs/bluetooth.h"
#include "printing/printers/saved_printer.h"

// Whether a printer is there. Nothing is printed, and one that is being written to is asked after that.
namespace printerChecks {
QCoro::Task<bool> answersOnNetwork(QString host, std::chrono::milliseconds timeout = std::chrono::seconds(5));
QCoro::Task<QList<SavedPrinter>> listDevices(); // the installed ones
QCoro::Task<bool> isPresentFor(SavedPrinter printer);
QCoro::Task<bool> connectsOverBluetooth(QString mac, bluetooth::Pace pace = {}); // the link stays open

QCoro::Task<bool> reach(SavedPrinter printer); // whichever of them fits its type
} // namespace printerChecks
