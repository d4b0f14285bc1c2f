#pragma once
#include "bills/figures/bill_figures.h"
#include "paper/pages/flow.h"

// What the two page layouts are put together from. A block whose figures the bill lacks adds nothing.
namespace pages {
using Block = std::function<void(Flow &, const BillFigures &)>;

enum class Look { Print, File };

// head_blocks.cpp
void printHeader(Flow &flow, const BillFigures &bill);
Block fileHeader(const QImage &logo);
Block details(Look look);

// item_blocks.cpp
Block items(Look look); // with their subtotal

// tax_blocks.cpp
void numberedGstTable(Flow &flow, const BillFigures &bill);
void gstTableByRate(Flow &flow, const BillFigures &bill);
Block charges(Look look);

// foot_blocks.cpp
void discountInLabel(Flow &flow, const BillFigures &bill);
void printTotal(Flow &flow, const BillFigures &bill); // round-off and net total
void fileTotal(Flow &flow, const BillFigures &bill);  // the discount too
Block qrCode(const QString &link);
void balanceDue(Flow &flow, const BillFigures &bill);
void note(Flow &flow, const BillFigures &bill);
Block terms(Look look);
Block farewell(Look look);
} // namespace pages
