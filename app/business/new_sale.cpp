#include "business/new_sale.h"
#include "business/add_busines_provider.h"
#include "business/pos_entries.h"
#include "core/pages/errand.h"
#include "navigation/panel_navigation_provider.h"

using namespace Qt::StringLiterals;

// The card on the home and the menu "More" lead to the same editor, each with a right of its own.
static std::optional<PosEntry> saleEntry()
{
    const MybusinessDatum &shop = business->selectedBusiness();
    if (shop.status != MybusinessDatum::Active) return std::nullopt;
    return permittedEntry(u"NewInvoiceTab"_s, shop);
}

bool maySell()
{
    return saleEntry().has_value();
}

bool beginSale()
{
    const std::optional<PosEntry> sale = saleEntry();
    if (!sale) return false;
    Errand::begin();
    panelNavProvider->push(sale->page, sale->properties);
    return true;
}
