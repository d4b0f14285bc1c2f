#include "business/open_entry.h"
#include "business/pos_entries.h"
#include "navigation/panel_navigation_provider.h"

void openAsPage(const PosEntry &entry)
{
    PanelPage *top = panelNavProvider->current();
    if (top && top->name() == entry.page && top->properties() == entry.properties)
        top->openAgain();
    else
        panelNavProvider->push(entry.page, entry.properties);
}
