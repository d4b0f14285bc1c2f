#include "bills/figures/bill_settings.h"
#include "business/common_provider.h"

BillSettings BillSettings::current()
{
    const PosSettings *switches = tillSettings->posSettings();
    return {.showGst = switches->isPermissionIdOn(PosSettings::ShowGst, false),
            .showTerms = switches->isPermissionIdOn(PosSettings::ShowTerms, false),
            .invoice = tillSettings->invoiceSettings()->data()};
}
