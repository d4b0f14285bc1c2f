#pragma once
#include "platform/print_outcome.h"
#include "printing/printers/saved_printer.h"
#include "server/session.h"
#include <functional>

// One piece of paper for a receipt printer: what is on it, where it goes, and how that ended.
struct PrintJob {
    enum Outcome {
        HandedOver, // which is not yet printed: buffers and queues also take a job for a printer that is off
        BrokeOff,   // some or all of it may have been printed
        Dropped,    // its session has ended: tell nobody

        // Nothing has left, so another try can't print twice.
        NotBuilt,
        NoAddress,
        NotShown, // the system's dialog: its user is elsewhere
        NotInstalled,
        BluetoothOff,
        NotConnected, // over Bluetooth
        NotSent,
    };

    static Outcome after(PrintOutcome sent)
    {
        if (sent == PrintOutcome::HandedOver) return HandedOver;
        if (sent == PrintOutcome::MadeWay) return NotShown;
        return sent == PrintOutcome::NotSent ? NotSent : BrokeOff;
    }

    SavedPrinter printer;
    std::function<QByteArray()> layOut = {}; // runs on another thread; empty: it could not be built
    bool usesOpenLink = false;               // Bluetooth: the caller has just connected
    int session = Session::number();
    Outcome outcome = Dropped;
};
