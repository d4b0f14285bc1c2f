#include "dialogs/dialogs.h"
#include "navigation/panel_navigation_provider.h"
#include "server/session.h"

namespace navigation {

void setUp()
{
    // What is open belongs to the account that ends.
    Session::onEnd([] {
        openDialogs->closeSheets();
        panelNavProvider->reset();
    });
}

} // namespace navigation
