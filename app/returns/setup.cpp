#include "cart/closed/closed_bills.h"
#include "returns/return_editor.h"

void setUpReturns()
{
    ClosedBills::setEditor(QStringLiteral("SaleReturnCreateBill"), [] { return new ReturnEditor; });
}
