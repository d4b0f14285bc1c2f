#include "cart/scanning/bill_scanner.h"
#include "scanner/remote_scan.h"

void setUpCart()
{
    QObject::connect(remoteScan.operator->(), &RemoteScan::scanned, &BillScanner::takeFromPhone);
}
