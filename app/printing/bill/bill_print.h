#pragma once
#include "paper/bill_on_paper.h"
#include "printing/jobs/print_job.h"
#include <QCoroTask>
#include <QPointer>

// One run of a BillPrintAction, from finding the printer to the word at the end. Each step is true when the
// bill was handed over.
class BillPrint {
public:
    BillPrint(BillOnPaper paper, QObject *asker) : m_paper(std::move(paper)), m_asker(asker) {}
    QCoro::Task<bool> run(bool forceAsk);

private:
    QCoro::Task<bool> showChoosePrinterTypeSheet();
    QCoro::Task<bool> printRegular();
    QCoro::Task<bool> handleWifiPrint(SavedPrinter printer);
    QCoro::Task<bool> handleUsbPrint(SavedPrinter printer);
    QCoro::Task<bool> handleBluetoothPrint(SavedPrinter printer);
    QCoro::Task<bool> showPrinterListAndPrint();
    QCoro::Task<bool> printOverOpenLink(SavedPrinter printer);

    QCoro::Task<QVariant> ask(QString sheet) const; // nothing when the asker has gone
    PrintJob jobFor(const SavedPrinter &printer) const { return {.printer = printer, .session = m_session}; }
    bool tell(const PrintJob &ended) const;
    void tell(const QString &text) const;

    BillOnPaper m_paper;
    QPointer<QObject> m_asker;
    int m_session = Session::number();
};
