#include "cart/closed/closed_bills.h"
#include "purchase/purchase_editor.h"

void setUpPurchase()
{
    ClosedBills::setEditor(QStringLiteral("PurchaseInvoiceCreateBill"), [] { return new PurchaseEditor; });
}
