/*
 * Decides which printer a paper goes to. The assigned printer comes first, then one that is the
 * obvious choice, then the user's pick in a sheet or in the settings. Choices are stored through
 * the saved printers store, so the next paper finds them assigned; a pick meant for one paper is
 * returned without being stored.
 */
#include "printing/roles/role_printer.h"
#include "core/translation_service.h"
#include "dialogs/dialogs.h"
#include "navigation/root_navigator.h"
#include "printing/printers/saved_printers_store.h"

using namespace Qt::StringLiterals;

QString roleLabel(const QString &role)
{
    if (role == printerRole::kot) return qsTr("rolekot");
    if (role == printerRole::counter) return qsTr("rolecounter");
    return role == printerRole::barcode ? qsTr("rolebarcode") : qsTr("roleinvoice");
}

static bool isFitFor(const QString &role, const SavedPrinter &printer)
{
    const bool isKitchens = role == printerRole::kot;
    // Bluetooth is refused for kitchen tickets alone, the system's printer for kitchen and
    // counter, and other types for nothing. So the system's printer suits barcodes but not counter
    // bills.
    if (printer.type == printerType::bluetooth) return !isKitchens;
    return printer.type != printerType::regular || (!isKitchens && role != printerRole::counter);
}

QList<SavedPrinter> printersFor(const QString &role)
{
    QList<SavedPrinter> printers = savedPrintersStore->getAll();
    printers.removeIf([&role](const SavedPrinter &printer) { return !isFitFor(role, printer); });
    return printers;
}

std::optional<SavedPrinter> printerWithoutAsking(const QString &role)
{
    // An assignment is taken as it is: isFitFor() only filters the printers that are offered or
    // guessed.
    if (const auto assigned = savedPrintersStore->getRolePrinter(role)) return assigned;
    const QList<SavedPrinter> printers = printersFor(role);
    if (printers.size() != 1 || role == printerRole::counter) return std::nullopt;
    // With one printer saved and assigned to the kitchen, a bill gets none here rather than coming
    // out among the tickets.
    const bool isKitchens = savedPrintersStore->getRolePrinterId(printerRole::kot) == printers.first().id;
    return isKitchens ? std::nullopt : std::optional(printers.first());
}

QCoro::Task<std::optional<SavedPrinter>> resolveRolePrinter(QString role, bool forceAsk)
{
    const std::optional<SavedPrinter> known = printerWithoutAsking(role);
    if (known && !forceAsk) {
        // An obvious choice is stored at its first use. Otherwise a second saved printer would
        // make printerWithoutAsking() return none, and the role would start to ask.
        if (savedPrintersStore->getRolePrinterId(role) != known->id)
            savedPrintersStore->setRolePrinterId(role, known->id);
        co_return known;
    }
    if (printersFor(role).isEmpty()) co_return std::nullopt;
    co_return co_await showRolePrinterPicker(role, forceAsk ? PickedFor::OnePaper : PickedFor::Role);
}

QCoro::Task<std::optional<SavedPrinter>> showRolePrinterPicker(QString role, PickedFor purpose)
{
    const SavedPrinter regular = SavedPrinter::regular();
    QList<SavedPrinter> printers = printersFor(role);
    if (role == printerRole::invoice) printers += regular;
    // When the role's own printer does not work, none is marked as the present one.
    const QString presentId =
        purpose == PickedFor::Role ? QString() : savedPrintersStore->getRolePrinterId(role);
    // If bills go to printer a and another is wanted for one paper, picking the system's printer
    // leaves the role with a, while picking b moves it to b. If the role already has the system's
    // printer, there is no such exception.
    const QString onceId = purpose == PickedFor::OnePaper && presentId != regular.id ? regular.id : QString();

    const QVariant answer = co_await Util::showAdaptiveSheet(
        u"RolePrinterPicker"_s, {{u"label"_s, roleLabel(role)},
                                 {u"printers"_s, forScreen(printers)},
                                 {u"markedId"_s, presentId},
                                 {u"onceId"_s, onceId},
                                 {u"isInTheWay"_s, purpose == PickedFor::Role && role == printerRole::kot},
                                 {u"connectsAnother"_s, purpose != PickedFor::Settings}});
    if (answer == u"connect"_s) co_return co_await connectPrinterFor(role);
    // An answer that is no known id gives no printer and leaves the role as it was.
    std::optional<SavedPrinter> chosen = savedPrintersStore->find(answer.toString());
    if (chosen && chosen->id != onceId) savedPrintersStore->setRolePrinterId(role, chosen->id);
    co_return chosen;
}

QCoro::Task<std::optional<SavedPrinter>> connectPrinterFor(QString role)
{
    bool isGiven = false;
    // The context of the connection: it is destroyed before isGiven, which the lambda refers to,
    // so no signal can reach the lambda once this coroutine has ended.
    const QObject stay;
    QObject::connect(savedPrintersStore.operator->(), &SavedPrintersStore::roleGiven, &stay,
                     [&](const QString &given) { isGiven |= given == role; });
    co_await rootNavigator->push(u"PrinterSettingsScreen"_s, {{u"role"_s, role}});
    // The signal tells more than comparing ids would, since giving the role the same printer again
    // counts too. The store is read only now, so the last of several given printers is returned.
    co_return isGiven ? savedPrintersStore->getRolePrinter(role) : std::nullopt;
}
