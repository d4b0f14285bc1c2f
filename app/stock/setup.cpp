#include "server/session.h"
#include "stock/finding/stock_codes.h"
#include "stock/stock_list.h"

void setUpStock()
{
    // So that the list is there for the first bill, and the index of its codes for the first scan.
    Session::onReady([] {
        stock->loadOnce();
        stockCodes.operator->();
    });
}
