#pragma once
#include "platform/spooler.h"

// Calls the system's spooler off the UI thread, and stops waiting for one that stands still.
class WatchedSpooler : public Spooler {
public:
    QCoro::Task<QStringList> installedPrinters() override;
    QCoro::Task<PrintOutcome> printRaw(QString printer, QByteArray bytes) override;

    std::chrono::milliseconds patience = printerPatience;
};
