#pragma once
#include "printing/printers/saved_printer.h"
#include <QPageSize>

// What this device knows of printing beside its list of printers.
namespace printerPreferences {
bool autoPrint(); // off: the saved-bill screen never prints by itself
void setAutoPrint(bool on);

QPageSize::PageSizeId pageSize(); // for the system's print dialog: A4 or A5
void setPageSize(QPageSize::PageSizeId size);

// The keys from the time when a device had one printer. They follow the active one; null: not stored.
QString type();
QString name();
QString ip();
QString mac();
std::optional<Roll> roll();
void setType(const QString &type);
void follow(const SavedPrinter &active);
void forget(const SavedPrinter &removed); // or it would come back, or still get the bills
} // namespace printerPreferences
