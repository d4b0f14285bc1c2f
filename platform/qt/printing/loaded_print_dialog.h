/*
 * Stands in for a print dialog whose implementation is got by library and function name through
 * OnFirstUse, and passes print() on to it with the owner window set first.
 */
#pragma once
#include "platform/print_dialog.h"
#include "platform/qt/on_first_use.h"

class QWindow;

// What needs Qt PrintSupport.
class OwnedPrintDialog : public PrintDialog {
public:
    QWindow *owner = nullptr;
};

class LoadedPrintDialog : public PrintDialog {
public:
    explicit LoadedPrintDialog(QWindow &owner) : m_owner(owner) {}

    QCoro::Task<std::optional<PrintOutcome>> print(QString documentName, QPageSize size, Painter paint,
                                                   bool isAskedFor) override
    {
        OwnedPrintDialog *dialog = m_dialog.get();
        // Without the implementation nothing can have been printed.
        if (!dialog) co_return PrintOutcome::NotSent;
        dialog->owner = &m_owner;
        co_return co_await dialog->print(documentName, size, paint, isAskedFor);
    }

private:
    // Held by reference, so the window must outlive this object and its prints.
    QWindow &m_owner;
    OnFirstUse<OwnedPrintDialog> m_dialog{"quorvanprintdialog", "makePrintDialog"};
};
