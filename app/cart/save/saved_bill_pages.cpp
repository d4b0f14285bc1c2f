#include "cart/save/saved_bill_pages.h"
#include "bills/just_saved_bill.h"
#include "core/pages/open_page.h"

using namespace Qt::StringLiterals;

void showSavedBill(OpenPage *editor, const QString &billId, const BillTerms &terms)
{
    const bool isInTab = editor && editor->name() == u"NewInvoiceListing";
    if (editor && !isInTab) editor->close(billId);
    closeEarlierSavedBills();

    const double due = terms.totalAmount - (terms.isPartPayment() ? terms.receivedAmount : 0);
    openJustSavedBill(billId, terms.paymentMode, due);
}
