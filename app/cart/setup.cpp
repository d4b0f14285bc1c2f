#include "cart/save/bills_in_doubt.h"
#include "cart/save/left_bills.h"
#include "cart/scanning/bill_scanner.h"
#include "scanner/remote_scan.h"
#include "server/session.h"

void setUpCart()
{
    QObject::connect(remoteScan.operator->(), &RemoteScan::scanned, &BillScanner::takeFromPhone);
    Session::onReady(followLeftBills);
    Session::onEnd([] { billsInDoubt.forget(); });
}
