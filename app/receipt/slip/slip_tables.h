#pragma once
#include "bills/figures/bill_figures.h"
#include "receipt/slip/slip_row.h"

// The parts of the receipt that have columns. Each ends with a rule; one that has nothing to show has no row.
namespace slipTables {
SlipRows lines(const BillFigures &bill);
SlipRows gstBreakdown(const BillFigures &bill);
SlipRows charges(const BillFigures &bill);
} // namespace slipTables
