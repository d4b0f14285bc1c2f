#include "server/session.h"
#include "stock/stock_list.h"

void setUpStock()
{
    Session::onReady([] { stock->loadOnce(); }); // so that it is there for the first bill
}
