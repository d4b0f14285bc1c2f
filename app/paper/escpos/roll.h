#pragma once
#include <QList>
#include <QString>

// The paper of a receipt printer.
enum class Roll { Mm58, Mm80 };

Roll rollOf(const QString &paperSize); // as it is saved: "2 inch", "58mm", "3 inch"
Roll ticketRollOf(const QString &paperSize);

enum class PrinterFont { A, B };

// All that differs between the rolls.
struct RollProfile {
    using Widths = QList<int>; // of columns, in twelfths

    int dots;
    int headingDots; // of a drawn one
    int headingSize;

    // Of a receipt.
    PrinterFont font;
    int logoDots;
    int qrDots;
    int chargeLetters; // with its rate
    int chargeLettersInColumn;
    int chargeLettersInLine;
    QString chargeTotalHeading;
    Widths items;
    Widths subtotal;
    Widths gst;
    Widths charges;
    Widths igstCharges;

    static const RollProfile &of(Roll roll);
};

inline int dotsOn(Roll roll)
{
    return RollProfile::of(roll).dots;
}

// A line of a roll in one of the printer's fonts.
struct LineSize {
    Roll roll;
    PrinterFont font;

    int dots() const { return dotsOn(roll); }
    int characters() const { return dots() / (font == PrinterFont::A ? 12 : 9); }
    double dotsOf(qsizetype count) const { return double(count * dots()) / characters(); }
    int charactersIn(int width) const { return width * characters() / dots(); }
};
