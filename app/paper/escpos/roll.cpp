#include "paper/escpos/roll.h"

using namespace Qt::StringLiterals;

const RollProfile &RollProfile::of(Roll roll)
{
    static const RollProfile mm58{.paperSize = u"2 inch"_s,
                                  .dots = 384,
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
    static const RollProfile mm80{.paperSize = u"3 inch"_s,
                                  .dots = 576,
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
    switch (roll) {
    case Roll::Mm58:
        return mm58;
    case Roll::Mm80:
        return mm80;
    }
    Q_UNREACHABLE();
}

std::optional<Roll> rollOf(const QString &paperSize)
{
    if (paperSize.isEmpty()) return Roll::Mm80; // none is stored
    for (const Roll roll : allRolls)
        if (paperSize == RollProfile::of(roll).paperSize) return roll;
    const bool isNarrow = paperSize.contains(u'2') || paperSize.contains(u"58"); // as "58mm"
    return isNarrow ? std::optional(Roll::Mm58) : std::nullopt;
}

QString paperSizeOf(std::optional<Roll> roll)
{
    return roll ? RollProfile::of(*roll).paperSize : u"unknown"_s;
}
