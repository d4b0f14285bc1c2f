#pragma once
#include "paper/escpos/roll.h"
#include <QList>

// What differs between the receipts of the two rolls.
struct ReceiptProfile {
    using Widths = QList<int>; // of columns, in twelfths

    PrinterFont font;
    int logoDots;
    int qrDots;

    int itemNameLetters;
    int totalLabelLetters;
    int chargeLettersInColumn;
    int chargeLettersInLine;
    QString chargeTotalHeading;

    Widths items;
    Widths subtotal;
    Widths gst;
    Widths igst = {4, 4, 4};
    Widths charges;
    Widths igstCharges;

    static ReceiptProfile of(Roll roll);
};
