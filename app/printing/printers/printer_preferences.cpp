#include "printing/printers/printer_preferences.h"
#include "core/storage/pref_utils.h"
#include "core/storage/preference_store.h"

using namespace Qt::StringLiterals;

static const QString autoPrintKey = u"printer_auto_print"_s, pageSizeKey = u"saved_page_size"_s,
                     paperSizeKey = u"saved_paper_size"_s, typeKey = u"saved_printer_type"_s,
                     nameKey = u"saved_printer_name"_s, ipKey = u"saved_printer_ip"_s,
                     macKey = u"saved_printer_mac"_s;

static QString text(const QString &key)
{
    return PrefUtils::store().value(key).toString();
}

static void setOrRemove(const QString &key, const QString &value)
{
    if (value.isEmpty())
        PrefUtils::store().remove(key);
    else
        PrefUtils::store().set(key, value);
}

namespace printerPreferences {
// clang-format off
bool autoPrint() { return PrefUtils::store().value(autoPrintKey).toBool(true); }
QPageSize::PageSizeId pageSize() { return text(pageSizeKey) == "A5"_L1 ? QPageSize::A5 : QPageSize::A4; }
QString type() { return text(typeKey); }
QString name() { return text(nameKey); }
QString ip() { return text(ipKey); }
QString mac() { return text(macKey); }
std::optional<Roll> roll() { return rollOf(text(paperSizeKey)); }

void setAutoPrint(bool on) { PrefUtils::store().set(autoPrintKey, on); }
void setPageSize(QPageSize::PageSizeId size) { setOrRemove(pageSizeKey, QPageSize::key(size)); }
void setType(const QString &type) { setOrRemove(typeKey, type); }
// clang-format on

void follow(const SavedPrinter &active)
{
    setType(active.type);
    setOrRemove(paperSizeKey, paperSizeOf(active.roll));
    setOrRemove(ipKey, active.type == printerType::wifi ? active.ip : QString());
    setOrRemove(macKey, active.type == printerType::bluetooth ? active.mac : QString());
}

void forget(const SavedPrinter &removed)
{
    for (const auto &[key, address] : {std::pair(ipKey, removed.ip), std::pair(macKey, removed.mac)}) {
        if (address.isEmpty() || text(key) != address) continue;
        PrefUtils::store().remove(key);
        PrefUtils::store().remove(nameKey);
    }
}
} // namespace printerPreferences
