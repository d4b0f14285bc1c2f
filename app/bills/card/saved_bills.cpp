#include "bills/card/saved_bills.h"
#include "navigation/panel_navigation_provider.h"

using namespace Qt::StringLiterals;

void SavedBills::openInvoice(const QString &orderId)
{
    const QString name = u"BillInvoiceScreen"_s;
    const QVariantMap properties{{u"orderId"_s, orderId}};
    for (PanelPage *page : panelNavProvider->stack()) {
        if (page->name() != name || page->properties() != properties) continue;
        if (page == panelNavProvider->current()) return;
        page->close(); // it lies under others
    }
    panelNavProvider->push(name, properties);
}
