#include "bills/card/saved_bills.h"
#include "navigation/push_once.h"

using namespace Qt::StringLiterals;

void SavedBills::openInvoice(const QString &orderId)
{
    const QVariantMap properties{{u"orderId"_s, orderId}};
    pushOnce(u"BillInvoiceScreen"_s, properties, [&](const QVariantMap &open) { return open == properties; });
}
