#pragma once
#include "platform/print_outcome.h"
#include <QCoroTask>
#include <QStringList>

// The printers that are installed on this computer, whatever their port.
class Spooler {
public:
    virtual ~Spooler() = default;
    virtual QCoro::Task<QStringList> installedPrinters() = 0; // empty also when they can't be listed
    virtual QCoro::Task<PrintOutcome> printRaw(QString printer,
                                               QByteArray bytes) = 0; // past the printer's driver
};
