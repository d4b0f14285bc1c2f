#pragma once
#include "bills/bill.h"
#include "bills/figures/bill_settings.h"
#include "receipt/slip/slip_row.h"

// A saved bill as the screen shows it, from its title to the farewell. The link stands there as a code while
// money is due.
SlipRows slipRows(const Bill &bill, BillSettings settings, const QString &upiLink);
