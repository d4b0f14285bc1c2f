#pragma once
#include "core/formats/money.h"
#include "paper/receipts/receipt.h"

// What receipts are made of. A block that has nothing to say prints nothing.
namespace receiptBlocks {
using Block = std::function<void(Receipt &)>;
enum Weight { Plain, Bold };

// head_blocks.cpp
void logo(Receipt &receipt);
void title(Receipt &receipt);
void typeName(Receipt &receipt); // the title, but never "Memo"
void business(Receipt &receipt);
void detailRows(Receipt &receipt); // of invoice and party
void detailHeadings(Receipt &receipt);

// item_blocks.cpp
void items(Receipt &receipt);
void subtotal(Receipt &receipt);
void subtotalWithQuantity(Receipt &receipt);

// tax_blocks.cpp
void gstList(Receipt &receipt);
void gstTable(Receipt &receipt);
void gstTableWithAmounts(Receipt &receipt); // its "Total" includes the taxable amount
void chargeList(Receipt &receipt);
void chargeTable(Receipt &receipt);

// foot_blocks.cpp
Block ifDiscounted(const QList<Block> &blocks);
void grossTotal(Receipt &receipt);
void discount(Receipt &receipt);
void roundOff(Receipt &receipt);
Block netTotal(QString (*asText)(double), Weight weight);
void balanceDue(Receipt &receipt);
void terms(Receipt &receipt);
void upiCode(Receipt &receipt);
void farewell(Receipt &receipt); // and the cut

inline void rule(Receipt &receipt)
{
    receipt.printer.rule();
}
} // namespace receiptBlocks
