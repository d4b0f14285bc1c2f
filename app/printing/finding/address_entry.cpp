#include "printing/finding/address_entry.h"
#include "core/pages/this_page.h"
#include "dialogs/messages.h"
#include "printing/printers/printer_address.h"
#include "printing/printers/saved_printers_store.h"

using namespace Qt::StringLiterals;

void AddressEntry::submit(const QString &typed)
{
    const QString address = m_takesNames ? printerAddress::host(typed) : printerAddress::ip(typed);
    if (!address.contains(u'.'))
        return messages->replaceSnackBar(typed.trimmed().isEmpty() && !m_ifEmpty.isEmpty() ? m_ifEmpty
                                                                                           : m_ifInvalid);
    const SavedPrinter printer = SavedPrinter::onNetwork(u"WiFi Printer (%1)"_s.arg(address), address);
    ThisPage::close(this, QVariant::fromValue(savedPrintersStore->recognised(printer)));
}
