/*
 * Shows Qt's print dialog, then has the caller's painter draw on the chosen printer. answerOf()
 * opens the dialog and awaits its result code; print() turns that into an outcome and paints on
 * another thread only after acceptance. The printer is shared between the dialog, the coroutine
 * and the painting thread, so it lives until the last of them lets go.
 */
#include "platform/qt/own_thread.h"
#include "platform/qt/printing/loaded_print_dialog.h"
#include "platform/qt/printing/way_for_typing.h"
#include <QCoroFuture>
#include <QCoroSignal>
#include <QPrintDialog>
#include <QPrinter>
#include <QTimer>
#include <QWindow>

static QCoro::Task<int> answerOf(std::shared_ptr<QPrinter> printer, QWindow *owner, bool isAskedFor)
{
    auto *dialog = new QPrintDialog(printer.get());
    // The empty slot's copy of the pointer lasts as long as the connection, which ends with the
    // dialog.
    QObject::connect(dialog, &QObject::destroyed, [printer] {}); // it must not outlive its printer
    dialog->setOption(QAbstractPrintDialog::PrintPageRange, false);
    dialog->winId(); // makes its window, which can then be tied to ours
    dialog->windowHandle()->setTransientParent(owner);
    if (!isAskedFor) new WayForTyping(dialog, owner);
    // Opened from the event loop, after finished() is being awaited; an answer given inside open()
    // would otherwise be missed.
    QTimer::singleShot(0, dialog,
                       [dialog] { dialog->open(); }); // on Windows this returns only with the answer
    const int answer = co_await qCoro(static_cast<QDialog *>(dialog), &QDialog::finished);
    dialog->deleteLater();
    co_return answer;
}

class QtPrintDialog : public OwnedPrintDialog {
    QCoro::Task<std::optional<PrintOutcome>> print(QString documentName, QPageSize size, Painter paint,
                                                   bool isAskedFor) override
    {
        const auto printer = std::make_shared<QPrinter>(QPrinter::HighResolution);
        printer->setDocName(documentName);
        printer->setPageSize(size);
        const int answer = co_await answerOf(printer, owner, isAskedFor);
        if (answer == WayForTyping::made) co_return PrintOutcome::MadeWay;
        // No outcome at all means that the user has cancelled.
        if (answer != QDialog::Accepted) co_return std::nullopt;

        // Puts the painter's origin at the corner of the paper, not of the printable area.
        printer->setFullPage(true);
        const bool isPainted = co_await onOwnThread([printer, paint] { return paint(*printer); });
        if (isPainted && printer->printerState() == QPrinter::Idle) co_return PrintOutcome::HandedOver;
        co_return PrintOutcome::BrokeOff; // Qt does not tell how far it came
    }
};

extern "C" Q_DECL_EXPORT OwnedPrintDialog *makePrintDialog()
{
    return new QtPrintDialog;
}
