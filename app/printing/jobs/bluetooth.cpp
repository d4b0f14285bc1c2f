#include "printing/jobs/bluetooth.h"
#include "core/translation_service.h"
#include "dialogs/messages.h"
#include "platform/platform_services.h"
#include "printing/jobs/printer_turn.h"
#include <QCoroTimer>

using namespace std::chrono_literals;

static QString lastConnected;

static BluetoothLink *theLink()
{
    return platformServices().bluetoothLink.get();
}

QCoro::Task<bool> bluetooth::hasAdapter()
{
    co_return theLink() && co_await theLink()->hasAdapter();
}

QCoro::Task<bool> bluetooth::isBtEnabled()
{
    co_return theLink() && co_await theLink()->isEnabled();
}

QCoro::Task<bool> bluetooth::connectAnew(QString mac, Pace pace)
{
    if (!theLink()) co_return false;
    if (theLink()->isConnected()) {
        theLink()->disconnect();
        co_await QCoro::sleepFor(pace.afterDisconnecting);
    }
    lastConnected = mac;
    for (int attempt = 0; attempt < pace.attempts; ++attempt) {
        if (attempt > 0) co_await QCoro::sleepFor(800ms);
        if (!co_await theLink()->connectTo(mac)) continue;
        co_await QCoro::sleepFor(pace.beforeTrusting);
        if (theLink()->isConnected()) co_return true;
    }
    co_return false;
}

QString bluetooth::linkedMac()
{
    return !lastConnected.isEmpty() && theLink() && theLink()->isConnected() ? lastConnected : QString();
}

QCoro::Task<void> bluetooth::disconnectFrom(QString mac)
{
    const PrinterTurn turn(SavedPrinter::paired({}, mac));
    co_await turn.come();
    if (!mac.isEmpty() && linkedMac() == mac) theLink()->disconnect();
}

void bluetooth::openSettings()
{
    if (!theLink() || !theLink()->openSettings()) Util::showSnackBar(qsTr("nobluetoothsettings"));
}
