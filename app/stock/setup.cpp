#include "scanner/refused_scan.h"
#include "server/session.h"
#include "stock/finding/stock_codes.h"
#include "stock/stock_list.h"

static QString nameOf(const QString &code)
{
    const StockListDatum *record = stockCodes->find(code, CodeMatching::Forgiving);
    return record ? record->fullName() : QString();
}

void setUpStock()
{
    nameScannedThings(nameOf);
    // So that the list is there for the first bill, and the index of its codes for the first scan.
    Session::onReady([] {
        stock->loadOnce();
        stockCodes.operator->();
    });
}
