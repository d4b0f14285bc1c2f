#pragma once
#include "paper/bill_on_paper.h"
#include "printing/jobs/print_job.h"
#include <QCoroTask>

// Prints a bill in one of the `receipts` layouts: with its logo, and for the paper of the job's printer.
QCoro::Task<PrintJob> printReceipt(PrintJob job, BillOnPaper paper,
                                   std::function<QByteArray(const BillOnPaper &)> layout);
