#include "restaurant/ticket/kot_sent_sheet.h"
#include "core/translation_service.h"
#include "dialogs/dialogs.h"
#include "dialogs/messages.h"
#include "printing/printers/saved_printers_store.h"
#include "printing/roles/role_printer.h"
#include "restaurant/records/table_guest.h"
#include "restaurant/ticket/kitchen_printer.h"

using namespace Qt::StringLiterals;

QCoro::Task<void> showKOTSentSheet(KotTicket ticket)
{
    QVariantList lines;
    for (const OrderLine &line : std::as_const(ticket.lines))
        lines += QVariant::fromValue(line);
    const QVariant changesPrinter = co_await Util::showAdaptiveSheet(
        u"KotSentSheet"_s, {{u"kotNumber"_s, ticket.kotNumber},
                            {u"tableName"_s, ticket.tableName},
                            {u"guestLabel"_s, titleOfGuest(ticket.guestLabel)},
                            {u"portions"_s, portionsOf(ticket.lines)},
                            {u"lines"_s, lines}});
    if (!changesPrinter.toBool()) co_return;
    std::optional<SavedPrinter> printer = co_await resolveRolePrinter(printerRole::kot, true);
    if (!printer && printersFor(printerRole::kot).isEmpty() && co_await connectKitchenPrinter())
        printer = savedPrintersStore->getRolePrinter(printerRole::kot);
    if (printer) Util::showSnackBar(qsTr("kotprinteris", {{"name", printer->name}}));
}
