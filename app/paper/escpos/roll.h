#pragma once
#include <QString>

// The paper of a receipt printer.
enum class Roll { Mm58, Mm80 };

Roll rollOf(const QString &paperSize); // as it is saved: "2 inch", "58mm", "3 inch"

constexpr int dotsOn(Roll roll)
{
    return roll == Roll::Mm58 ? 384 : 576;
}

enum class PrinterFont { A, B };

// A line of a roll in one of the printer's fonts.
struct LineSize {
    Roll roll;
    PrinterFont font;

    int dots() const { return dotsOn(roll); }
    int characters() const { return dots() / (font == PrinterFont::A ? 12 : 9); }
    double dotsOf(qsizetype count) const { return double(count * dots()) / characters(); }
    int charactersIn(int width) const { return width * characters() / dots(); }
};
