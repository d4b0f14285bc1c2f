#include "paper/escpos/roll.h"

using namespace Qt::StringLiterals;

const RollProfile &RollProfile::of(Roll roll)
{
    static const RollProfile mm58{.dots = 384,
                                  .headingDots = 400,
                                  .headingSize = 20,
                                  .font = PrinterFont::B,
                                  .logoDots = 100,
                                  .qrDots = 150,
                                  .chargeLetters = 23,
                                  .chargeLettersInColumn = 10,
                                  .chargeLettersInLine = 22,
                                  .chargeTotalHeading = u"Tot"_s,
                                  .items = {4, 2, 3, 3},
                                  .subtotal = {4, 2, 6},
                                  .gst = {3, 2, 2, 5},
                                  .charges = {3, 2, 2, 2, 3},
                                  .igstCharges = {4, 3, 2, 3}};
    static const RollProfile mm80{.dots = 576,
                                  .headingDots = 560,
                                  .headingSize = 24,
                                  .font = PrinterFont::A,
                                  .logoDots = 150,
                                  .qrDots = 200,
                                  .chargeLetters = 27,
                                  .chargeLettersInColumn = 14,
                                  .chargeLettersInLine = 28,
                                  .chargeTotalHeading = u"Total"_s,
                                  .items = {5, 2, 3, 2},
                                  .subtotal = {5, 2, 5},
                                  .gst = {3, 3, 3, 3},
                                  .charges = {4, 3, 2, 2, 1},
                                  .igstCharges = {5, 3, 2, 2}};
    return roll == Roll::Mm58 ? mm58 : mm80;
}

Roll rollOf(const QString &paperSize)
{
    return paperSize.contains(u'2') || paperSize.contains(u"58") ? Roll::Mm58 : Roll::Mm80;
}

// Of a size that it doesn't know, a ticket takes the narrow layout: its few words are whole on any paper.
Roll ticketRollOf(const QString &paperSize)
{
    return paperSize == "3 inch"_L1 ? Roll::Mm80 : Roll::Mm58;
}
