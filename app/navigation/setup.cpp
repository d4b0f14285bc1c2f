#include "dialogs/dialogs.h"
#include "navigation/panel_navigation_provider.h"
#include "server/session.h"

void setUpNavigation()
{
    // What is open belongs to the account that ends.
    Session::onEnd([] {
        openDialogs->closeSheets();
        panelNavProvider->reset();
    });
}
