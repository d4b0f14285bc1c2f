#include "shell/main_screen/pages_of_business.h"
#include "business/add_busines_provider.h"
#include "core/pages/open_page.h"
#include "shell/main_screen/close_pages.h"

// The listing follows the business by itself.
static bool isOfBusiness(const OpenPage *page)
{
    return page->name() != QStringLiteral("NewInvoiceListing");
}

void closePagesWithTheirBusiness(QObject *mainScreen)
{
    const auto follow = [shown = business->id()]() mutable {
        const int before = std::exchange(shown, business->id());
        // The end of a session closes the pages in its own way.
        const bool hasEnded =
            business->businessFetchState() == AddBusinesProvider::BusinessFetchState::Initial;
        if (before && before != shown && !hasEnded) closePages(isOfBusiness);
    };
    QObject::connect(&appContainer.read(business), &AddBusinesProvider::selectedBusinessChanged, mainScreen,
                     follow);
}
