#include "printing/finding/printer_connector.h"
#include "core/pages/this_page.h"
#include "core/translation_service.h"
#include "dialogs/dialogs.h"
#include "dialogs/messages.h"
#include "printing/jobs/printer_checks.h"
#include "printing/printers/saved_printers_store.h"
#include "server/session.h"
#include <QGuiApplication>

using namespace std::chrono_literals;

QCoro::Task<bool> PrinterConnector::connectDevice(SavedPrinter printer)
{
    if (printer.type == printerType::wifi) {
        const int session = Session::number();
        const Loading loading =
            dialogs::showPelloraLoading(qsTr("connectingtoprinter", {{"name", printer.name}}));
        const bool answers = co_await printerChecks::answersOnNetwork(printer.ip);
        if (session != Session::number()) co_return false;
        if (!answers) {
            Util::showSnackBar(qsTr("printerunreachedat", {{"ip", printer.ip}}));
            co_return false;
        }
    }
    savedPrintersStore->upsert(printer);
    Util::showSnackBar(qsTr("printerconnected", {{"name", printer.name}}));
    co_return true;
}

QCoro::Task<bool> PrinterConnector::connectPaired(SavedPrinter printer)
{
    const QPointer self = this;
    const int session = Session::number();
    const bool isOn = co_await bluetooth::isBtEnabled();
    const bool isLinked = isOn && (bluetooth::linkedMac() == printer.mac ||
                                   co_await printerChecks::connectsOverBluetooth(printer.mac, {1s, 2s, 3}));
    if (session != Session::number()) co_return false;
    if (isLinked)
        savedPrintersStore->upsert(printer);
    else if (self)
        m_failure = isOn ? qsTr("bluetoothretriesfailed") : qsTr("turnonbluetooth");
    co_return bool(isLinked);
}

QCoro::Task<void> PrinterConnector::connectAndClose(SavedPrinter printer)
{
    if (std::exchange(m_connecting, true)) co_return;
    const QPointer self = this;
    m_failure.clear();
    Q_EMIT changed();
    auto attempt = printer.type == printerType::bluetooth ? connectPaired(printer) : connectDevice(printer);
    const bool isSaved = co_await attempt;
    if (!self) co_return;
    m_connecting = false;
    Q_EMIT changed();
    if (isSaved) ThisPage::close(this, QVariant::fromValue(printer));
}

void PrinterConnector::openBluetoothSettings()
{
    bluetooth::openSettings();
    connect(qGuiApp, &QGuiApplication::applicationStateChanged, this, &PrinterConnector::noteReturn,
            Qt::UniqueConnection);
}

void PrinterConnector::noteReturn(Qt::ApplicationState state)
{
    if (state == Qt::ApplicationActive) Q_EMIT backFromSettings();
}

QString PrinterConnector::linkedId() const
{
    const QString mac = bluetooth::linkedMac();
    return mac.isEmpty() ? QString() : SavedPrinter::paired({}, mac).id;
}
