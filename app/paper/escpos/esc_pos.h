#pragma once
#include "paper/escpos/columns.h"
#include <QImage>
#include <optional>

// Writes the bytes of one job for a receipt printer, on any thread:
//
//     EscPos printer(Roll::Mm80);
//     printer.row({{name, 8}, Cell::figure(quantity, 4)});
//     printer.cut();
//     send(printer.bytes());
//
// Any text may be given. A line or row with a letter that the printer lacks is sent as a picture.
class EscPos {
public:
    explicit EscPos(Roll roll, PrinterFont font = PrinterFont::A) : m_line{roll, font} {}

    void selectCp1252(); // gives the printer all of Latin-1; every later text repeats it

    void text(const QString &text, TextStyle style = {});
    void row(Cells cells);             // their widths add up to 12
    void heading(const QString &text); // drawn large and centred
    void rule();
    void feed(int lines);
    void cut();
    void nextLabel(); // feeds a roll of labels over the gap

    // Centred, a dot for each pixel; dark ones are printed.
    void bitImage(const QImage &picture);
    void rasterImage(const QImage &picture);

    QByteArray bytes() const { return m_bytes; }

private:
    bool hasLettersOf(const QString &text) const;
    void printRow(Cells cells, const QList<Column> &columns);
    void put(int position, const QString &text, TextStyle style);
    void beginPicture();
    void change(std::optional<char> &setting, char command, char value);

    LineSize m_line;
    QByteArray m_bytes;
    bool m_cp1252 = false;
    // Unknown at first: the printer is as the job before has left it.
    std::optional<char> m_align;
    std::optional<char> m_bold;
    std::optional<char> m_font;
};
