#include "dialogs/dialogs.h"
#include "navigation/panel_navigation_provider.h"
#include "navigation/repeated_keys.h"
#include "server/session.h"

void setUpNavigation()
{
    markRepeatedKeys();

    // What is open belongs to the account that ends.
    Session::onEnd([] {
        openDialogs->closeSheets();
        panelNavProvider->reset();
    });
}
