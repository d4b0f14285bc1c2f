/*
 * Keeps the printers as one JSON list in the preferences, and the ids of the active printer and of
 * each role's printer under keys of their own. Every read parses the stored text again, so there
 * is no copy in memory to keep in step. Changes to a printer go through write(), which rebuilds
 * the whole list and emits nothing; its callers emit changed() themselves or through setId(). An
 * id may outlive its printer, so readers resolve it with find().
 */
#include "printing/printers/saved_printers_store.h"
#include "core/storage/pref_utils.h"
#include "core/storage/preference_store.h"
#include "printing/printers/printer_preferences.h"
#include "printing/printers/printer_role.h"
#include "printing/printers/value_text.h"

using namespace Qt::StringLiterals;

static const QString listKey = u"saved_printers_list"_s, activeKey = u"active_printer_id"_s;

static QString roleKey(const QString &role)
{
    return u"printer_role_"_s + role;
}

static QJsonDocument storedList()
{
    return QJsonDocument::fromJson(PrefUtils::store().value(listKey).toString().toUtf8());
}

// Puts a printer, or none, in the place of the one with this id; without such a one, at the end.
static void write(const QString &id, std::optional<SavedPrinter> replacement)
{
    const QJsonDocument list = storedList();
    const QJsonValue stored = PrefUtils::store().value(listKey);
    // Text that is no JSON array counts as an empty list below and would be overwritten, so it is
    // first copied to a second key. A missing or empty value holds nothing to keep.
    if (!list.isArray() && !stored.isUndefined() && stored != ""_L1)
        PrefUtils::store().set(listKey + u"_unreadable"_s, stored);

    QStringList entries;
    for (const QJsonValue entry : list.array()) {
        // An entry that can't be read goes back as text in its old place. The exchange empties the
        // replacement at the first match, so later entries with the same id are dropped: a, b, a
        // with a new a becomes a, b.
        const std::optional<SavedPrinter> printer = SavedPrinter::fromJson(entry);
        if (!printer)
            entries += valueText(entry);
        else if (printer->id != id)
            entries += printer->toJson();
        else if (replacement)
            entries += std::exchange(replacement, std::nullopt)->toJson();
    }
    // Still filled only if no entry had this id.
    if (replacement) entries += replacement->toJson();
    PrefUtils::store().set(listKey, u"[%1]"_s.arg(entries.join(u',')));
}

QList<SavedPrinter> SavedPrintersStore::getAll() const
{
    QList<SavedPrinter> printers;
    for (const QJsonValue entry : storedList().array())
        if (const std::optional<SavedPrinter> printer = SavedPrinter::fromJson(entry)) printers += *printer;
    return printers;
}

std::optional<SavedPrinter> SavedPrintersStore::find(const QString &id) const
{
    for (const SavedPrinter &printer : getAll())
        if (printer.id == id) return printer;
    // The saved list is searched first, so a system printer that was renamed, and thereby saved,
    // wins over the built-in one.
    const SavedPrinter regular = SavedPrinter::regular();
    return id == regular.id ? std::optional(regular) : std::nullopt;
}

SavedPrinter SavedPrintersStore::recognised(SavedPrinter found) const
{
    if (const std::optional<SavedPrinter> known = find(found.id)) found.name = known->name;
    return found;
}

SavedPrinter SavedPrintersStore::upsert(SavedPrinter printer)
{
    const std::optional<SavedPrinter> known = find(printer.id);
    // The roll of the argument is ignored. It has to be read before setActive() makes the
    // preferences follow the new printer.
    printer.roll = known ? known->roll : printerPreferences::roll();
    // Stored before setActive(), whose changed() makes listeners read the list.
    write(printer.id, printer);
    setActive(printer);
    return printer;
}

void SavedPrintersStore::rename(const QString &id, const QString &name)
{
    std::optional<SavedPrinter> printer = find(id);
    if (!printer) return;
    printer->name = name;
    write(id, printer);
    Q_EMIT changed();
}

void SavedPrintersStore::setRoll(const QString &id, Roll roll)
{
    std::optional<SavedPrinter> printer = find(id);
    if (!printer) return;
    printer->roll = roll;
    write(id, printer);
    // The preferences follow the active printer, so a new roll for another one changes just its
    // entry in the list.
    if (getActiveId() == id) printerPreferences::follow(*printer);
    Q_EMIT changed();
}

void SavedPrintersStore::remove(const QString &id)
{
    const std::optional<SavedPrinter> printer = find(id);
    if (!printer) return;
    // The list is written first, so that getAll() below no longer offers this printer as the next
    // active one.
    write(id, std::nullopt);
    printerPreferences::forget(*printer);
    for (const QString &role : printerRole::inSettings())
        if (getRolePrinterId(role) == id) PrefUtils::store().remove(roleKey(role));
    // Of b and c, b becomes active if a was removed while active. If another printer was active,
    // its id is written again, which emits the changed() for this removal.
    setId(activeKey, getActiveId() == id ? getAll().value(0).id : getActiveId());
}

void SavedPrintersStore::migrateOldSingleSavedPrinterIfNeeded()
{
    using namespace printerPreferences;
    if (!getAll().isEmpty() || name().isNull()) return;
    // A Wi-Fi printer without an IP address can still be taken over as a paired one if it has a
    // MAC address.
    const bool isOnNetwork = type() == printerType::wifi && !ip().isEmpty();
    if (!isOnNetwork && mac().isEmpty()) return;
    upsert(isOnNetwork ? SavedPrinter::onNetwork(name(), ip()) : SavedPrinter::paired(name(), mac()));
}

QString SavedPrintersStore::getActiveId() const
{
    return PrefUtils::store().value(activeKey).toString();
}

void SavedPrintersStore::setActive(const SavedPrinter &printer)
{
    printerPreferences::follow(printer);
    setId(activeKey, printer.id);
}

QString SavedPrintersStore::getRolePrinterId(const QString &role) const
{
    return PrefUtils::store().value(roleKey(role)).toString();
}

std::optional<SavedPrinter> SavedPrintersStore::getRolePrinter(const QString &role)
{
    const std::optional<SavedPrinter> printer = find(getRolePrinterId(role));
    // Removed without changed(), because getters that run in answer to that signal call this too.
    if (!printer) PrefUtils::store().remove(roleKey(role));
    return printer;
}

void SavedPrintersStore::setRolePrinterId(const QString &role, const QString &id)
{
    setId(roleKey(role), id);
    // Comes after the id is stored, so a listener can read the role's new printer at once.
    Q_EMIT roleGiven(role);
}

void SavedPrintersStore::clearRolePrinterId(const QString &role)
{
    setId(roleKey(role), {});
}

void SavedPrintersStore::setId(const QString &key, const QString &id)
{
    // A missing key reads as an empty id, so no empty text needs to be stored.
    if (id.isEmpty())
        PrefUtils::store().remove(key);
    else
        PrefUtils::store().set(key, id);
    Q_EMIT changed();
}
