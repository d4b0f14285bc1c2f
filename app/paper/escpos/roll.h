#pragma once
#include <QList>
#include <QString>
#include <optional>

// The paper of a receipt printer, by its width in mm.
enum class Roll { Mm58 = 58, Mm80 = 80 };
inline constexpr Roll allRolls[]{Roll::Mm58, Roll::Mm80};

// The roll of a stored size ("2 inch"). None: it is unknown, and each kind of paper takes what suits it.
std::optional<Roll> rollOf(const QString &paperSize);
QString paperSizeOf(std::optional<Roll> roll);

enum class PrinterFont { A, B };

// All that differs between the rolls.
struct RollProfile {
    using Widths = QList<int>; // of columns, in twelfths

    QString paperSize; // as it is stored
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
