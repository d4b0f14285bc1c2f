#pragma once
#include "platform/print_dialog.h"
#include "printing/jobs/print_job.h"

// The way of all paper to its printer. It shows nothing: the caller has the loader and the words.
namespace printQueue {
// Gives the job back with its outcome, after one attempt. Jobs for one printer follow each other; a printer
// that is neither on the network nor installed is tried over Bluetooth.
QCoro::Task<PrintJob> print(PrintJob job);

// Through the system's print dialog. Nothing comes back when the user dismissed it, or the session ended.
QCoro::Task<std::optional<PrintOutcome>> printPages(QString documentName, QPageSize size,
                                                    PrintDialog::Painter paint, bool isAskedFor = true);

void dropAll(); // at the end of a session; bytes that are on their way are not called back
} // namespace printQueue
