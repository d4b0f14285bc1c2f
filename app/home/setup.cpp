#include "home/dashboard/pos_dashboard.h"
#include "server/session.h"

void setUpHome()
{
    Session::onReady([] { posDashboard->loadOnce(); });
}
