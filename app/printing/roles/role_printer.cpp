#include "printing/roles/role_printer.h"
#include "core/translation_service.h"
#include "dialogs/dialogs.h"
#include "printing/printers/saved_printers_store.h"

using namespace Qt::StringLiterals;

QString roleLabel(const QString &role)
{
    if (role == printerRole::kot) return qsTr("rolekot");
    if (role == printerRole::counter) return qsTr("rolecounter");
    return role == printerRole::barcode ? qsTr("rolebarcode") : qsTr("roleinvoice");
}

QCoro::Task<std::optional<SavedPrinter>> resolveRolePrinter(QString role, bool forceAsk)
{
    std::optional<SavedPrinter> assigned = savedPrintersStore->getRolePrinter(role);
    if (assigned && !forceAsk) co_return assigned;

    QList<SavedPrinter> all = savedPrintersStore->getAll();
    if (all.isEmpty()) co_return std::nullopt;
    if (all.size() > 1 || forceAsk)
        co_return co_await showRolePrinterPicker(role, savedPrintersStore->getRolePrinterId(role));
    savedPrintersStore->setRolePrinterId(role, all.first().id);
    co_return all.first();
}

QCoro::Task<std::optional<SavedPrinter>> showRolePrinterPicker(QString role, QString markedId)
{
    const QVariant id = co_await Util::showAdaptiveSheet(
        u"RolePrinterPicker"_s, {{u"label"_s, roleLabel(role)},
                                 {u"printers"_s, forScreen(savedPrintersStore->getAll())},
                                 {u"markedId"_s, markedId}});
    std::optional<SavedPrinter> chosen =
        id.isValid() ? savedPrintersStore->find(id.toString()) : std::nullopt;
    if (chosen) savedPrintersStore->setRolePrinterId(role, chosen->id);
    co_return chosen;
}
