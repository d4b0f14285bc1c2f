/*
 * Runs the printer settings: finding, switching, renaming and removing printers, and the choices
 * for paper and automatic printing. A printer that was connected or switched to goes through
 * putToUse(), which gives it the role the settings were opened for or else offers it the bills.
 * The store's signals then come back through followStore() and noteRole(), which refresh the rows
 * and the found name. Sheets and checks are waited for in coroutines, so those that use this
 * object afterwards test that it still exists.
 */
#include "printing/settings/printer_settings.h"
#include "business/common_provider.h"
#include "dialogs/dialogs.h"
#include "printing/finding/printer_connector.h"
#include "printing/finding/printer_sheets.h"
#include "printing/jobs/bluetooth.h"
#include "printing/printers/printer_preferences.h"
#include "printing/printers/saved_printers_store.h"
#include "printing/roles/printer_questions.h"
#include "printing/roles/role_printer.h"
#include "printing/settings/test_page.h"

using namespace Qt::StringLiterals;

PrinterSettings::PrinterSettings(QObject *parent) : QObject(parent)
{
    // Connected before loadSavedPrinter(), whose migration may already change the store.
    connect(&appContainer.read(savedPrintersStore), &SavedPrintersStore::changed, this,
            &PrinterSettings::followStore);
    connect(&appContainer.read(savedPrintersStore), &SavedPrintersStore::roleGiven, this,
            &PrinterSettings::noteRole);
    PosSettings *shop = tillSettings->posSettings();
    // Both signals lead to autoPrintChanged, which also announces isOffInShop. They are connected
    // before loading starts, so that its end is not missed.
    connect(shop, &ListLoader::stateChanged, this, &PrinterSettings::autoPrintChanged);
    connect(shop->model(), &QAbstractItemModel::dataChanged, this, &PrinterSettings::autoPrintChanged);
    shop->loadOnce();
    loadSavedPrinter();
}

void PrinterSettings::loadSavedPrinter()
{
    // Goes first, so that a printer taken over from the old preferences is in the rows and in the
    // type read below.
    savedPrintersStore->migrateOldSingleSavedPrinterIfNeeded();
    followStore();
    showActiveType();
    m_active->check();
}

void PrinterSettings::followStore()
{
    m_saved->show(savedPrintersStore->getAll());
    Q_EMIT foundChanged(); // it may have been renamed or removed
}

void PrinterSettings::showActiveType()
{
    m_type = m_active->printer().type;
    // Without an active printer, the type last stored in the preferences decides which section is
    // shown.
    if (m_type.isEmpty()) m_type = printerPreferences::type();
    Q_EMIT typeChanged();
}

void PrinterSettings::setType(const QString &type)
{
    m_type = type;
    // Stores which section is wanted; the active printer stays the same.
    printerPreferences::setType(type);
    Q_EMIT typeChanged();
}

QString PrinterSettings::pageSize() const
{
    return QPageSize::key(printerPreferences::pageSize());
}

void PrinterSettings::setPageSize(const QString &name)
{
    // Any name other than A5 means A4.
    printerPreferences::setPageSize(name == "A5"_L1 ? QPageSize::A5 : QPageSize::A4);
    Q_EMIT pageSizeChanged();
}

bool PrinterSettings::autoPrint() const
{
    return printerPreferences::autoPrint();
}

void PrinterSettings::setAutoPrint(bool on)
{
    printerPreferences::setAutoPrint(on);
    Q_EMIT autoPrintChanged();
}

bool PrinterSettings::isOffInShop()
{
    const PosSettings *settings = tillSettings->posSettings();
    // Until the shop's settings have been loaded, nothing is reported as off.
    return settings->wasLoaded() && !settings->isOn(PosSettings::PrintBill);
}

QCoro::Task<void> PrinterSettings::showDeviceSheet()
{
    const QPointer self = this;
    // Has to be asked before the sheet opens. With one printer saved the answer is that one, but
    // once a second is connected there are two candidates and the answer would be none.
    const std::optional<SavedPrinter> ofBills = printerWithoutAsking(printerRole::invoice);
    const bool isPaired = m_type == printerType::bluetooth;
    const QVariantMap active{{u"active"_s, QVariant::fromValue(m_active)}};
    const QVariant answer =
        co_await Util::showAdaptiveSheet(isPaired                     ? u"PrinterListSheet"_s
                                         : m_type == printerType::usb ? u"UsbDeviceSheet"_s
                                                                      : u"WifiDeviceSheet"_s,
                                         isPaired ? QVariantMap() : active);
    std::optional<SavedPrinter> connected = printerIn(answer);
    if (answer == u"manual"_s) {
        const auto typed = printerIn(co_await Util::showAdaptiveSheet(u"ManualIpSheet"_s));
        // A typed address counts only if the connection succeeds; otherwise nothing is put to use.
        if (typed && co_await PrinterConnector::connectDevice(*typed)) connected = typed;
    }
    if (!self || !connected) co_return;
    // The only printer has the bills without being given them: a second one must not take them away.
    if (ofBills) savedPrintersStore->setRolePrinterId(printerRole::invoice, ofBills->id);
    m_active->setReached(connected->id);
    // Comes after the bills were given to their former printer. If the settings were opened for
    // bills, the new printer so takes them over; if for no role, the question can name the former
    // one.
    putToUse(*connected);
}

QCoro::Task<void> PrinterSettings::switchTo(SavedPrinter printer)
{
    const QPointer self = this;
    // If the printer did not answer, the section and the roles stay as they are.
    if (!co_await m_active->switchActivePrinter(printer) || !self) co_return;
    showActiveType();
    putToUse(printer);
}

void PrinterSettings::putToUse(const SavedPrinter &printer)
{
    // The question about the bills is not waited for. For a role there is no question, and each
    // further printer put to use replaces the one before.
    if (m_role.isEmpty())
        offerBillsTo(printer);
    else
        savedPrintersStore->setRolePrinterId(m_role, printer.id);
}

void PrinterSettings::noteRole(const QString &role)
{
    // Stays set once the role was given, even when other roles are given later.
    m_isRoleGiven |= role == m_role;
    Q_EMIT foundChanged();
}

void PrinterSettings::setRollWidth(const SavedPrinter &printer, int width)
{
    savedPrintersStore->setRoll(printer.id, Roll(width));
}

QString PrinterSettings::found() const
{
    // A printer that the role had before the settings opened is not reported as found.
    const auto printer = m_isRoleGiven ? savedPrintersStore->getRolePrinter(m_role) : std::nullopt;
    return printer ? printer->name : QString();
}

QCoro::Task<void> PrinterSettings::showRenamePrinterDialog(SavedPrinter printer)
{
    const QVariant typed = co_await Util::showAdaptiveSheet(
        u"RenamePrinterSheet"_s, {{u"name"_s, printer.name}, {u"message"_s, printer.address()}});
    // A name of nothing but spaces counts as none, and the old one stays.
    if (const QString name = typed.toString().trimmed(); !name.isEmpty())
        savedPrintersStore->rename(printer.id, name);
}

void PrinterSettings::removeSavedPrinterEntry(SavedPrinter printer)
{
    if (printer.type == printerType::bluetooth) bluetooth::disconnectFrom(printer.mac);
    savedPrintersStore->remove(printer.id);
    // The store may have made another printer active, so the section shown and the check of
    // whether it answers start over.
    loadSavedPrinter();
}

void PrinterSettings::testRegularPrint()
{
    printTestPage();
}
