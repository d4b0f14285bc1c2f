/*
 * Composes the three kinds of receipt as lists of blocks. print makes one Receipt, runs the blocks
 * over it in the order given and returns the bytes its printer has gathered, so moving a block in
 * a list moves it on the paper.
 */
#include "paper/receipts/receipts.h"
#include "core/formats/decimal_text.h"
#include "paper/receipts/blocks.h"

using namespace receiptBlocks;

static QByteArray print(const BillOnPaper &paper, std::initializer_list<Block> blocks)
{
    Receipt receipt(paper);
    for (const Block &block : blocks)
        block(receipt);
    return receipt.printer.bytes();
}

QByteArray receipts::bill(const BillOnPaper &paper)
{
    return print(paper, {logo, title, business, rule, detailRows, rule, items, rule, subtotalWithQuantity,
                         rule, gstList, chargeList, ifDiscounted({grossTotal, discount}), roundOff,
                         netTotal(Money::text, Bold), balanceDue, terms, upiCode, farewell});
}

QByteArray receipts::bluetooth(const BillOnPaper &paper)
{
    // The rules sit inside ifDiscounted, so they vanish together with the discount.
    return print(paper, {logo, typeName, business, rule, detailHeadings, rule, items, rule, subtotal, rule,
                         gstTable, chargeTable, ifDiscounted({rule, grossTotal, rule, discount}), roundOff,
                         netTotal(Money::text, Plain), balanceDue, terms, upiCode, farewell});
}

QByteArray receipts::counter(BillOnPaper paper)
{
    // Set before print, because Receipt works out its figures when it is made. The bill is a copy,
    // so the caller's settings stay as they are.
    paper.settings.showGst = true;
    return print(paper, {logo, title, business, rule, detailRows, rule, items, rule, subtotalWithQuantity,
                         rule, gstTableWithAmounts, chargeList, ifDiscounted({grossTotal, discount, rule}),
                         roundOff, netTotal(decimalText, Bold), terms, farewell});
}
