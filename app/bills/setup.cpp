#include "bills/bill_list.h"
#include "business/pos_updates.h"

void setUpBills()
{
    PosUpdates::onReload([](int) { billList->refresh(); });
}
