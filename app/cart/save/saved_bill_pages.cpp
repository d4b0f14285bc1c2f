#include "cart/save/saved_bill_pages.h"
#include "bills/just_saved_bill.h"
#include "business/add_busines_provider.h"
#include "business/pos_entries.h"
#include "navigation/panel_navigation_provider.h"

using namespace Qt::StringLiterals;

static const QString listing = u"NewInvoiceListing"_s; // an entry page itself, with the editor in a tab

static bool isOpen(const PosEntry &entry)
{
    const bool isDashboard = entry.subModuleId == 0; // the main screen's own root, below everything
    const PanelPage *root = panelNavProvider->moduleRoot();
    return isDashboard || panelNavProvider->holds(entry.page) || (root && root->name() == entry.page);
}

void showSavedBill(OpenPage *editor, const QString &billId, const BillTerms &terms)
{
    const PosEntry entry = resolvePosEntryScreen(business->selectedBusiness());
    const bool isInListing = editor && editor->name() == listing;
    if (editor && editor->name() != entry.page && !isInListing) editor->close(billId);
    closeEarlierSavedBills();
    if (!isInListing && !isOpen(entry)) panelNavProvider->push(entry.page, entry.properties);

    const double due = terms.totalAmount - (terms.isPartPayment() ? terms.receivedAmount : 0);
    openJustSavedBill(billId, terms.paymentMode, due);
}
