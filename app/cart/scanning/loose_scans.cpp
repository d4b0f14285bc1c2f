#include "cart/scanning/loose_scans.h"
#include "bills/just_saved_bill.h"
#include "business/new_sale.h"
#include "cart/scanning/bill_scanner.h"
#include "cart/scanning/next_customer.h"
#include "core/pages/open_page.h"
#include "navigation/newest_page.h"

using namespace Qt::StringLiterals;

// The home, and pages on which the user only looks at something.
static bool isIdlePage(const OpenPage *page)
{
    static const QStringList pages{u"PosMoreScreen"_s, u"AllInvoicesScreen"_s, u"BillInvoiceScreen"_s,
                                   u"RecoveryDashboard"_s, u"ReportPage"_s};
    const bool hasOpenedByItself =
        page && page->name() == u"BARScannerScreen" && page->properties()[u"openedByItself"_s].toBool();
    return !page || hasOpenedByItself || pages.contains(page->name());
}

bool mayScanNextSale()
{
    const bool isAmidWork = BillScanner::isAnyOpen() || OpenPage::anyHoldsUnsavedInput();
    return isIdlePage(newestPage()) && (!isAmidWork || isJustSavedBillOnTop()) && maySell();
}

static void beginSaleWith(const HandDeed &deed)
{
    beginSale();
    if (BillScanner::onTop()) nextCustomer->giveSoon(deed); // the page gets the keyboard before a sheet does
}

void scanNextSale(const QString &code)
{
    beginSaleWith({.code = code});
}

bool typeNextSale(const QString &text)
{
    const bool begins = mayScanNextSale();
    if (begins)
        beginSaleWith({.key = std::make_shared<QKeyEvent>(QEvent::KeyPress, 0, Qt::NoModifier, text)});
    return begins;
}
