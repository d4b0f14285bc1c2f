#include "shell/main_screen/pages_of_business.h"
#include "business/add_busines_provider.h"
#include "dialogs/dialogs.h"
#include "navigation/panel_navigation_provider.h"
#include "navigation/root_navigator.h"

static const QString listing = QStringLiteral("NewInvoiceListing"); // it follows the business by itself

static void closePages()
{
    openDialogs->closeSheets();
    const bool heldListing = panelNavProvider->holds(listing);
    while (panelNavProvider->moduleRoot())
        panelNavProvider->closeModule();
    for (PanelPage *page : panelNavProvider->stack() + rootNavigator->stack())
        if (page->layer() != PanelPage::Base && page->name() != listing) page->close();
    if (heldListing && !panelNavProvider->holds(listing)) panelNavProvider->push(listing); // went with a root
}

void closePagesWithTheirBusiness(QObject *mainScreen)
{
    const auto follow = [shown = business->id()]() mutable {
        const int before = std::exchange(shown, business->id());
        // The end of a session closes the pages in its own way.
        const bool hasEnded =
            business->businessFetchState() == AddBusinesProvider::BusinessFetchState::Initial;
        if (before && before != shown && !hasEnded) closePages();
    };
    QObject::connect(&appContainer.read(business), &AddBusinesProvider::selectedBusinessChanged, mainScreen,
                     follow);
}
