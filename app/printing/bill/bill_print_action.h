#pragma once
#include "bills/bill.h"
#include "core/pages/answer.h"
#include <QCoroTask>
#include <QObject>

enum class PrintWish;

// Prints one saved bill on the printer of the role "invoice". It asks for a printer where none is known, and
// tells the user how it ended. The page that shows the bill owns it:
//
//     m_printAction.setBill(bill);
//     if (printerPreferences::autoPrint()) co_await m_printAction.printByItself();
//
// The bill is copied when the print begins. A print that has begun goes on without this object, but then asks
// no further question.
class BillPrintAction : public QObject {
    Q_OBJECT
public:
    using QObject::QObject;

    void setBill(const std::optional<Bill> &bill);
    void setUpiLink(const QString &link) { m_upiLink = link; } // printed as a code; empty: none

    // Both are true when the bill was handed over to a printer.
    // For the user who has asked for it: a failure offers another printer, with `forceAsk` he chooses it
    // first. A copy that is just printing by itself is the one that he wants. While busy, a second call does
    // nothing.
    QCoro::Task<bool> handlePrint(bool forceAsk = false);
    QCoro::Task<bool> printByItself(); // holds up nothing, and only tells of a failure
    bool busy() const { return m_busy; }
    int copies() const { return m_copies; } // that were handed over since the bill was set

private:
    QCoro::Task<bool> print(PrintWish wish);
    QCoro::Task<bool> copyUnderWay() const;

    std::optional<Bill> m_bill;
    QString m_upiLink;
    std::optional<Answer> m_byItself; // whether that copy is handed over, while it prints
    bool m_busy = false;
    int m_copies = 0;
};
