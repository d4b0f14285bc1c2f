/*
 * Gives each roll its font, picture sizes, letter counts and column widths; a roll other than Mm80
 * gets the second set.
 */
#include "paper/receipts/profile.h"

using namespace Qt::StringLiterals;

ReceiptProfile ReceiptProfile::of(Roll roll)
{
    if (roll == Roll::Mm80)
        return {.font = PrinterFont::A,
                .logoDots = 150,
                .qrDots = 200,
                .itemNameLetters = 16,
                .totalLabelLetters = 20,
                .chargeLettersInColumn = 14,
                .chargeLettersInLine = 28,
                .chargeTotalHeading = u"Total"_s,
                .items = {5, 2, 3, 2},
                .subtotal = {5, 2, 5},
                .gst = {3, 3, 3, 3},
                .charges = {4, 3, 2, 2, 1},
                .igstCharges = {5, 3, 2, 2}};
    // The widths in each list must add up to 12: items is 5 + 2 + 3 + 2 above and 4 + 2 + 3 + 3
    // here. igst isn't set, since its default serves both rolls.
    return {.font = PrinterFont::B,
            .logoDots = 100,
            .qrDots = 150,
            .itemNameLetters = 10,
            .totalLabelLetters = 16,
            .chargeLettersInColumn = 10,
            .chargeLettersInLine = 22,
            .chargeTotalHeading = u"Tot"_s,
            .items = {4, 2, 3, 3},
            .subtotal = {4, 2, 6},
            .gst = {3, 2, 2, 5},
            .charges = {3, 2, 2, 2, 3},
            .igstCharges = {4, 3, 2, 3}};
}
