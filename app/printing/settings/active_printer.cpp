/*
 * Tracks whether the active printer has answered, and switches to another one once that answers.
 * The id of the reached printer is kept here, the active id in the store, and a printer counts as
 * live while the two are equal. Waiting checks are numbered, so that a late answer can't replace
 * newer knowledge.
 */
#include "printing/settings/active_printer.h"
#include "core/translation_service.h"
#include "dialogs/dialogs.h"
#include "dialogs/messages.h"
#include "printing/jobs/printer_checks.h"
#include "printing/printers/saved_printers_store.h"
#include "server/session.h"

ActivePrinter::ActivePrinter(QObject *parent) : QObject(parent)
{
    connect(&appContainer.read(savedPrintersStore), &SavedPrintersStore::changed, this,
            &ActivePrinter::changed);
}

SavedPrinter ActivePrinter::printer() const
{
    return savedPrintersStore->getActive().value_or(SavedPrinter());
}

QString ActivePrinter::liveId() const
{
    // If the store makes b active after a was reached, this turns empty without a reset.
    return m_reachedId == savedPrintersStore->getActiveId() ? m_reachedId : QString();
}

QCoro::Task<void> ActivePrinter::check()
{
    const QPointer self = this;
    // If check 1 still waits when setReached() raises the count to 2, its answer is dropped.
    const int number = ++m_newest;
    const SavedPrinter active = printer();
    const bool answers = active.type != printerType::bluetooth && co_await printerChecks::reach(active);
    if (self && number == m_newest) setReached(answers ? active.id : QString());
}

void ActivePrinter::setReached(const QString &id)
{
    ++m_newest;
    m_reachedId = id;
    Q_EMIT changed();
}

QCoro::Task<bool> ActivePrinter::switchActivePrinter(SavedPrinter printer)
{
    const QPointer self = this;
    // If the session changes during the wait, the answer is dropped without a message and the
    // active printer stays.
    const int session = Session::number();
    const QVariantMap named{{"name", printer.name}};
    const Loading loading = dialogs::showPelloraLoading(qsTr("switchingprinter", named));
    const bool answers = co_await printerChecks::reach(printer);
    if (session != Session::number()) co_return false;
    if (!answers) {
        const bool isPaired = printer.type == printerType::bluetooth;
        Util::showSnackBar(isPaired ? qsTr("printeroutofrange", named) : qsTr("printerunreached", named));
        co_return false;
    }
    // The switch is stored even if the settings were closed meanwhile; only the reached id needs
    // this object.
    savedPrintersStore->setActive(printer);
    if (self) setReached(printer.id);
    Util::showSnackBar(qsTr("printernowactive", named));
    co_return true;
}

// The scan has reached it this moment: there is no need to ask it again.
void ActivePrinter::autoConnectIfAvailable(PrinterSearch *scan)
{
    const SavedPrinter active = printer();
    // A printer that is already live is not announced again.
    if (!liveId().isEmpty() || !scan->found()->find(active.id)) return;
    setReached(active.id);
    Util::showSnackBar(qsTr("printerautoconnected", {{"name", active.name}}));
}
