#pragma once
#include "printing/jobs/print_job.h"

// What the user is told of a job that has ended.
namespace outcomeWords {
QString ofBill(const PrintJob &job);
QString ofFailure(const PrintJob &job);
} // namespace outcomeWords
