#pragma once
#include "core/provider.h"
#include "printing/printers/saved_printer.h"

class SavedPrintersStore;
inline constexpr Provider<SavedPrintersStore> savedPrintersStore;

// The printers of this device, the active one, and the one of each role. All lies in the preferences.
class SavedPrintersStore : public QObject {
    Q_OBJECT
public:
    QList<SavedPrinter> getAll() const; // those that can be read; the others stay stored as they are
    std::optional<SavedPrinter> find(const QString &id) const; // also SavedPrinter::regular()
    SavedPrinter recognised(SavedPrinter found) const;         // a saved one has the name that it was given

    // Saves a printer as the active one. One that is known keeps its place and its paper size, a new one gets
    // the size of the one that was active: it may be the same printer at a new address.
    SavedPrinter upsert(SavedPrinter printer);
    void rename(const QString &id, const QString &name);
    void setRoll(const QString &id, Roll roll);
    void remove(const QString &id);
    void migrateOldSingleSavedPrinterIfNeeded();

    QString getActiveId() const;
    std::optional<SavedPrinter> getActive() const { return find(getActiveId()); }
    void setActive(const SavedPrinter &printer);

    QString getRolePrinterId(const QString &role) const;
    std::optional<SavedPrinter> getRolePrinter(const QString &role); // forgets one that is gone
    void setRolePrinterId(const QString &role, const QString &id);
    void clearRolePrinterId(const QString &role);

Q_SIGNALS:
    void changed();
    void roleGiven(const QString &role); // also to the printer that has it

private:
    friend class ProviderContainer;
    SavedPrintersStore() = default;

    void setId(const QString &key, const QString &id);
};
