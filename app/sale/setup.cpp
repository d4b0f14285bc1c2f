#include "navigation/panel_page.h"
#include "scanner/remote_scan.h"

void setUpSale()
{
    PanelPage::onClosed("NewInvoiceTab", [](const QVariant &savedBill) {
        if (!savedBill.isValid()) remoteScan->closeScan(); // else the phone goes on with the next sale
    });
}
