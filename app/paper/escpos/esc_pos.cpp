#include "paper/escpos/esc_pos.h"
#include "paper/escpos/drawn_text.h"
#include "paper/escpos/printer_text.h"
#include <QPainter>
#include <cmath>

static constexpr char ESC = 0x1B, FS = 0x1C, GS = 0x1D, LF = 0x0A, FF = 0x0C;
static constexpr char cp1252 = 16;
static constexpr int stripeHeight = 24;
static constexpr int highestRaster = 2303; // dots: a printer takes the rest of a higher one for commands
static constexpr int narrowestText = 7;    // characters

static QByteArray bytesOf(std::initializer_list<char> bytes)
{
    return QByteArray(bytes.begin(), qsizetype(bytes.size()));
}

static QByteArray lowByteFirst(int number)
{
    return bytesOf({char(number & 0xFF), char(number >> 8)});
}

static char codeOf(Align align)
{
    return char('0' + int(align));
}

// What is transparent is paper.
static QImage greyOf(const QImage &picture)
{
    if (picture.format() == QImage::Format_Grayscale8) return picture;
    QImage paper(picture.size(), QImage::Format_RGB32);
    paper.fill(Qt::white);
    QPainter(&paper).drawImage(paper.rect(), picture);
    return paper.convertToFormat(QImage::Format_Grayscale8);
}

// Eight dots, the first in the highest bit. Behind the last one there is paper.
static char eightDots(const uchar *grey, int left, qsizetype step)
{
    int dots = 0;
    for (int i = 0; i < 8; ++i)
        dots = dots << 1 | (i < left && grey[i * step] < 128);
    return char(dots);
}

static QByteArray dotsOfRow(const uchar *grey, int width)
{
    static const QByteArray paper(8, char(255)); // as most of a text's picture is
    QByteArray dots((width + 7) / 8, 0);
    for (char &eight : dots) {
        if (width < 8 || std::memcmp(grey, paper.constData(), 8) != 0) eight = eightDots(grey, width, 1);
        grey += 8;
        width -= 8;
    }
    return dots;
}

void EscPos::selectCp1252()
{
    m_cp1252 = true;
    m_bytes += bytesOf({ESC, 't', cp1252});
}

// Printers agree on ASCII only: in the table that most begin with, "Café ½" reads "CafΘ ╜".
bool EscPos::hasLettersOf(const QString &text) const
{
    const char16_t last = m_cp1252 ? 0xFF : 0x7F;
    return std::ranges::all_of(text, [last](QChar letter) { return letter.unicode() <= last; });
}

void EscPos::text(const QString &text, TextStyle style)
{
    QString clean = printerText::cleaned(text);
    if (!hasLettersOf(clean))
        return rasterImage(drawnText::row({{clean, 12, style}}, {{0, m_line.dots()}}, m_line));
    do {
        put(0, printerText::takeRow(clean, m_line.characters()), style);
        m_bytes += LF;
    } while (!clean.isEmpty());
}

void EscPos::row(Cells cells)
{
    for (Cell &cell : cells)
        cell.text = printerText::cleaned(cell.text);

    QList<Column> columns = columnsOf(cells, m_line, narrowestText);
    if (columns.isEmpty()) { // the texts go above the figures
        for (Cell &cell : cells)
            if (cell.unbroken == 0 && !cell.text.isEmpty()) text(std::exchange(cell.text, {}), cell.style);
        columns = columnsOf(cells, m_line, 0);
    }
    if (columns.isEmpty()) {
        for (const Cell &cell : cells)
            if (!cell.text.isEmpty()) text(cell.text, cell.style);
    } else if (std::ranges::all_of(cells, [this](const Cell &cell) { return hasLettersOf(cell.text); })) {
        printRow(cells, columns);
    } else {
        rasterImage(drawnText::row(cells, columns, m_line));
    }
}

// Columns are aligned by their position. A printer aligns whole lines, and only when told at their start.
void EscPos::printRow(Cells cells, const QList<Column> &columns)
{
    do {
        for (qsizetype i = 0; i < cells.size(); ++i) {
            const TextStyle style = cells[i].style;
            const QString part = printerText::takeRow(cells[i].text, m_line.charactersIn(columns[i].width));
            if (cells.size() == 1) {
                put(0, part, style);
                continue;
            }
            const int position =
                int(std::lround(columns[i].startOf(m_line.dotsOf(part.size()), style.align)));
            if (position > 0) change(m_align, 'a', codeOf(Align::Left));
            put(position, part, {Align::Left, style.bold});
        }
        m_bytes += LF;
    } while (!std::ranges::all_of(cells, &QString::isEmpty, &Cell::text));
}

void EscPos::heading(const QString &text)
{
    const QString clean = printerText::cleaned(text);
    const QImage picture = drawnText::heading(clean, m_line.roll);
    picture.isNull() ? this->text(clean, {Align::Centre}) : rasterImage(picture);
}

void EscPos::rule()
{
    text(QString(m_line.characters(), u'-'));
}

void EscPos::feed(int lines)
{
    m_bytes += bytesOf({ESC, 'd', char(lines)});
}

void EscPos::cut()
{
    m_bytes += QByteArray(5, LF) + bytesOf({GS, 'V', '1'});
}

void EscPos::nextLabel()
{
    m_bytes += bytesOf({GS, FF});
}

void EscPos::bitImage(const QImage &picture)
{
    if (picture.isNull()) return;
    const QImage grey = greyOf(picture);
    beginPicture();
    m_bytes += bytesOf({ESC, '3', 0});
    for (int top = 0; top < grey.height(); top += stripeHeight) {
        m_bytes += bytesOf({ESC, '*', 33}) + lowByteFirst(grey.width());
        for (int x = 0; x < grey.width(); ++x)
            for (int y = top; y < top + stripeHeight; y += 8)
                m_bytes += eightDots(grey.constBits() + y * grey.bytesPerLine() + x, grey.height() - y,
                                     grey.bytesPerLine());
        m_bytes += LF;
    }
    m_bytes += bytesOf({ESC, '2'});
}

void EscPos::rasterImage(const QImage &picture)
{
    if (picture.isNull()) return;
    const QImage grey = greyOf(picture);
    beginPicture();
    for (int top = 0; top < grey.height(); top += highestRaster) {
        const int height = std::min(highestRaster, grey.height() - top);
        m_bytes += bytesOf({GS, 'v', '0', 0}) + lowByteFirst((grey.width() + 7) / 8) + lowByteFirst(height);
        for (int y = top; y < top + height; ++y)
            m_bytes += dotsOfRow(grey.constScanLine(y), grey.width());
    }
}

void EscPos::put(int position, const QString &text, TextStyle style)
{
    m_bytes += bytesOf({ESC, '$'}) + lowByteFirst(position);
    change(m_align, 'a', codeOf(style.align));
    change(m_bold, 'E', style.bold);
    change(m_font, 'M', m_line.font == PrinterFont::B);
    m_bytes += bytesOf({FS, '.'});
    if (m_cp1252) selectCp1252();
    m_bytes += text.toLatin1();
}

void EscPos::beginPicture()
{
    change(m_align, 'a', codeOf(Align::Centre));
    m_bytes += bytesOf({FS, '.'});
}

void EscPos::change(std::optional<char> &setting, char command, char value)
{
    if (setting != value) m_bytes += bytesOf({ESC, command, value});
    setting = value;
}
