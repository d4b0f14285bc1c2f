#include "business/new_sale.h"
#include "business/add_busines_provider.h"
#include "business/pos_entries.h"
#include "core/pages/errand.h"
#include "navigation/panel_navigation_provider.h"

bool beginSale()
{
    const QList<PosEntry> sale = permittedEntries(PosEntry::Place::InvoiceCard, business->selectedBusiness());
    if (sale.isEmpty()) return false;
    Errand::begin();
    panelNavProvider->push(sale.first().page, sale.first().properties);
    return true;
}
