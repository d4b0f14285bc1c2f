#include "cart/closed/closed_bills.h"
#include "navigation/panel_page.h"
#include "sale/sale_editor.h"
#include "scanner/remote_scan.h"

void setUpSale()
{
    ClosedBills::setEditor(QStringLiteral("NewInvoiceTab"), [] { return new SaleEditor; });
    PanelPage::onClosed("NewInvoiceTab", [](const QVariant &savedBill) {
        if (!savedBill.isValid()) remoteScan->closeScan(); // else the phone goes on with the next sale
    });
}
