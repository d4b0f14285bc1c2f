#include "printing/finding/printer_search.h"
#include "core/translation_service.h"
#include "dialogs/messages.h"
#include "platform/platform_services.h"
#include "printing/jobs/printer_checks.h"
#include "printing/printers/printer_preferences.h"
#include "printing/printers/printer_role.h"
#include "printing/printers/saved_printers_store.h"
#include <QPointer>

using namespace Qt::StringLiterals;
using namespace std::chrono_literals;

// The bills' own printer stands first, else the one that was used last.
static QCoro::Task<QList<SavedPrinter>> pairedPrinters()
{
    QList<SavedPrinter> printers;
    BluetoothLink *link = platformServices().bluetoothLink.get();
    if (!link) co_return printers;
    const SavedPrinter forBills =
        savedPrintersStore->getRolePrinter(printerRole::invoice).value_or(SavedPrinter());
    const QString first = (forBills.mac.isEmpty() ? printerPreferences::mac() : forBills.mac).trimmed();
    for (const BluetoothLink::Device &device : co_await link->pairedDevices()) {
        if (!PrinterSearch::isPrinter(device.name)) continue;
        const SavedPrinter printer = SavedPrinter::paired(device.name, device.address.trimmed());
        printers.insert(printer.mac == first ? 0 : printers.size(), printer);
    }
    co_return printers;
}

bool PrinterSearch::isPrinter(const QString &bluetoothName)
{
    static constexpr const char *keywords[] = {
        "print", "pos",     "kpc",   "thermal", "receipt", "rpp",    "mtp", "mpp", "rongta",
        "epson", "bixolon", "sewoo", "star",    "citizen", "woosim", "pt-", "zj-", "zjiang",
        "hoin",  "goojprt", "bt-",   "inner",   "dpp",     "srp",    "tsp", "sm-"};
    return std::ranges::any_of(keywords, [&](const char *keyword) {
        return bluetoothName.contains(QLatin1String(keyword), Qt::CaseInsensitive);
    });
}

QCoro::Task<void> PrinterSearch::search()
{
    if (std::exchange(m_searching, true)) co_return;
    const QPointer self = this;
    Q_EMIT searchingChanged();
    m_found->show({});
    if (type == printerType::wifi) {
        co_await scanNetwork();
    } else {
        auto listing = type == printerType::usb ? printerChecks::listDevices() : pairedPrinters();
        QList<SavedPrinter> listed = co_await listing;
        for (SavedPrinter &printer : listed)
            printer = savedPrintersStore->recognised(printer);
        if (self) m_found->show(listed);
    }
    if (!self) co_return;
    m_searching = false;
    Q_EMIT searchingChanged();
    Q_EMIT finished();
}

QCoro::Task<void> PrinterSearch::scanNetwork()
{
    constexpr int atOnce = 254; // one network; several would use up the files that a program may have open
    const ScanAddresses *given = platformServices().scanAddresses.get();
    const QStringList addresses = given ? given->all() : QStringList();
    if (addresses.isEmpty()) Util::showSnackBar(qsTr("notonwifi"));

    const QPointer self = this;
    for (qsizetype first = 0; self && first < addresses.size(); first += atOnce) {
        std::vector<QCoro::Task<void>> probes;
        for (const QString &ip : addresses.mid(first, atOnce))
            probes.push_back(probe(ip));
        for (QCoro::Task<void> &probe : probes)
            co_await probe;
    }
}

QCoro::Task<void> PrinterSearch::probe(QString ip)
{
    const QPointer self = this;
    const SavedPrinter printer =
        savedPrintersStore->recognised(SavedPrinter::onNetwork(u"Network Printer (%1)"_s.arg(ip), ip));
    if (co_await printerChecks::answersOnNetwork(ip, 600ms) && self)
        m_found->mergeRows({{printer.id, printer}});
}
