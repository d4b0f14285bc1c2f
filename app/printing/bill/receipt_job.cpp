#include "printing/bill/receipt_job.h"
#include "bills/figures/bill_facts.h"
#include "components/pictures/paper_logo.h"
#include "printing/jobs/print_queue.h"

QCoro::Task<PrintJob> printReceipt(PrintJob job, BillOnPaper paper,
                                   std::function<QByteArray(const BillOnPaper &)> layout)
{
    paper.logo = co_await paperLogo(BillFacts(paper.bill, paper.settings).logoPath);
    paper.roll = job.printer.roll.value_or(Roll::Mm80);
    job.layOut = [layout, paper] { return layout(paper); };
    co_return co_await printQueue::print(job);
}
