/*
 * Writes the lower part of a receipt, from the totals to the cut. Each block reads the figures and
 * writes straight to the printer, so the order of the calls is the order on paper. roundOff,
 * netTotal and balanceDue draw the rule below themselves, so one that is skipped leaves no stray
 * rule; grossTotal and discount leave rules to whoever lists them.
 */
#include "paper/receipts/blocks.h"
#include "scanner/codes.h"

using namespace Qt::StringLiterals;

receiptBlocks::Block receiptBlocks::ifDiscounted(const QList<Block> &blocks)
{
    // The list is copied into the block, which runs after the caller's list may be gone.
    return [blocks](Receipt &receipt) {
        if (!receipt.figures.hasDiscount()) return;
        for (const Block &block : blocks)
            block(receipt);
    };
}

void receiptBlocks::grossTotal(Receipt &receipt)
{
    receipt.totalRow(u"Gross Total"_s, rupees(receipt.figures.grossTotal), true);
}

void receiptBlocks::discount(Receipt &receipt)
{
    receipt.totalRow(u"Discount"_s, u'-' + rupees(receipt.figures.discountAmt));
}

void receiptBlocks::roundOff(Receipt &receipt)
{
    if (!receipt.figures.hasRoundOff()) return;
    receipt.totalRow(u"Round Off"_s, receipt.figures.roundoffType + rupees(receipt.figures.roundoffAmount));
    receipt.printer.rule();
}

receiptBlocks::Block receiptBlocks::netTotal(QString (*asText)(double), Weight weight)
{
    // The caller picks how the amount is written, so receipts can differ in that and still share
    // this row.
    return [asText, weight](Receipt &receipt) {
        receipt.totalRow(u"NET TOTAL"_s, u"Rs."_s + asText(receipt.figures.netTotal), weight == Bold);
        receipt.printer.rule();
    };
}

// The customer takes it home as his proof of what he has paid.
void receiptBlocks::balanceDue(Receipt &receipt)
{
    if (!receipt.figures.showsBalanceDue) return;
    receipt.totalRow(u"Balance Due"_s, rupees(receipt.figures.balanceDue), true);
    receipt.printer.rule();
}

void receiptBlocks::terms(Receipt &receipt)
{
    const QStringList &terms = receipt.figures.facts.terms;
    if (terms.isEmpty()) return;
    receipt.printer.text(u"Terms & Conditions"_s, {Align::Centre});
    for (qsizetype i = 0; i < terms.size(); ++i)
        receipt.printer.text(QString::number(i + 1) + u". "_s + terms[i]);
    receipt.printer.feed(1);
}

// A phone needs white around a code. On the other three sides there is bare paper.
static QImage withRoomAbove(const QImage &code)
{
    constexpr int dots = 18;
    // Copying from 18 dots above the image makes one of 150 dots 168 high. Pixels outside the
    // source become 0, which is transparent only in a format with alpha, hence the conversion
    // first.
    return code.convertToFormat(QImage::Format_ARGB32).copy(code.rect().adjusted(0, -dots, 0, 0));
}

void receiptBlocks::upiCode(Receipt &receipt)
{
    if (receipt.paper.upiLink.isEmpty() || receipt.figures.balanceDue <= 0) return;
    const QImage code = codes::drawQrCode(
        receipt.paper.upiLink,
        {.level = codes::ErrorCorrection::M, .margin = 0, .within = receipt.profile.qrDots});
    // Tested before the caption is printed, or "Scan & Pay" would stand there without a code.
    if (code.isNull()) return;
    receipt.printer.text(u"Scan & Pay (UPI)"_s, {Align::Centre});
    receipt.printer.bitImage(withRoomAbove(code));
    receipt.printer.feed(1);
}

void receiptBlocks::farewell(Receipt &receipt)
{
    receipt.printer.text(u"*** Thank You For Visiting! ***"_s, {Align::Centre});
    receipt.printer.text(u"Powered by Quorvan"_s, {Align::Centre});
    // The cut comes last: what is printed after it would land on the next receipt.
    receipt.printer.cut();
}
