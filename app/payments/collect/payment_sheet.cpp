#include "payments/collect/payment_sheet.h"
#include "dialogs/dialogs.h"

using namespace Qt::StringLiterals;

void showPaymentSheet(int party, BillType type, const InvoiceBill &lockedInvoice)
{
    Util::showAdaptiveSheet(u"PayRecovery"_s, {{u"partyId"_s, party},
                                               {u"billTypes"_s, QString::number(int(type))},
                                               {u"paysOut"_s, isOwedByShop(type)},
                                               {u"lockedInvoice"_s, QVariant::fromValue(lockedInvoice)}});
}
