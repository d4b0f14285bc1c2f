#include "paper/escpos/drawn_text.h"
#include <QPainter>
#include <QTextLayout>
#include <cmath>
#include <deque>

using namespace Qt::StringLiterals;

static constexpr int margin = 3; // dots above and below

// "Box(18.00%)" wraps before its bracket, not within the number.
static QString breakable(QString text)
{
    return text.replace(u'(', u"\u200B("_s);
}

namespace {
// A text in its column. Lines have one height, whichever fonts their letters come from.
class Paragraph {
public:
    Paragraph(const Cell &cell, Column column, int fontSize, double lineHeight)
        : m_layout(breakable(cell.text), fontOf(fontSize, cell.style.bold)),
          m_column(column),
          m_align(cell.style.align),
          m_lineHeight(lineHeight * fontSize),
          m_baseline(m_lineHeight / 2 + 0.3 * fontSize)
    {
        QTextOption option(Qt::AlignLeft | Qt::AlignAbsolute);
        option.setWrapMode(cell.unbroken >= cell.text.size() ? QTextOption::NoWrap
                                                             : QTextOption::WrapAtWordBoundaryOrAnywhere);
        m_layout.setTextOption(option);
        m_layout.setCacheEnabled(true); // or all letters would be looked up again to draw them
        m_layout.beginLayout();
        for (QTextLine line = m_layout.createLine(); line.isValid(); line = m_layout.createLine())
            line.setLineWidth(column.width);
        m_layout.endLayout();
    }

    double height() const { return m_layout.lineCount() * m_lineHeight; }

    void draw(QPainter &painter) const
    {
        for (int i = 0; i < m_layout.lineCount(); ++i) {
            const QTextLine line = m_layout.lineAt(i);
            const double natural = std::max(1.0, line.naturalTextWidth());
            const double width =
                std::min<double>(natural, m_column.width); // a figure is squeezed, not broken
            painter.resetTransform();
            painter.translate(std::round(m_column.startOf(width, m_align)),
                              std::round(margin + i * m_lineHeight + m_baseline));
            painter.scale(width / natural, 1);
            line.draw(&painter, {0, -line.ascent()});
        }
    }

private:
    static QFont fontOf(int size, bool bold)
    {
        QFont font(u"Inter"_s);
        font.setPixelSize(size);
        font.setBold(bold);
        font.setKerning(false); // it would hide the point of "7.1" under the 7
        font.setStyleStrategy(QFont::NoSubpixelAntialias);
        return font;
    }

    QTextLayout m_layout;
    Column m_column;
    Align m_align;
    double m_lineHeight;
    double m_baseline;
};
} // namespace

// Black on white is the same in each channel. Qt's conversion, and its text on a grey picture, reckon with
// colours.
static QImage greyOf(const QImage &text)
{
    QImage grey(text.size(), QImage::Format_Grayscale8);
    for (int y = 0; y < text.height(); ++y) {
        const QRgb *line = reinterpret_cast<const QRgb *>(text.constScanLine(y));
        std::transform(line, line + text.width(), grey.scanLine(y), [](QRgb dot) { return uchar(dot); });
    }
    return grey;
}

static QImage pictureOf(const std::deque<Paragraph> &paragraphs, int width)
{
    double height = 0;
    for (const Paragraph &paragraph : paragraphs)
        height = std::max(height, paragraph.height());

    QImage picture(width, int(std::ceil(height)) + 2 * margin, QImage::Format_RGB32);
    picture.fill(Qt::white);
    QPainter painter(&picture);
    painter.setPen(Qt::black);
    for (const Paragraph &paragraph : paragraphs)
        paragraph.draw(painter);
    painter.end();
    return greyOf(picture);
}

QImage drawnText::heading(const QString &text, Roll roll)
{
    if (text.trimmed().isEmpty()) return {};
    const RollProfile &profile = RollProfile::of(roll);
    const int width = profile.headingDots;
    const int side = std::max(10, width - profile.dots); // no letter where the picture overhangs the paper
    std::deque<Paragraph> paragraphs;
    paragraphs.emplace_back(Cell{.text = text, .style = {Align::Centre}}, Column{side, width - 2 * side},
                            profile.headingSize, 1.1);
    return pictureOf(paragraphs, width);
}

QImage drawnText::row(const Cells &cells, const QList<Column> &columns, LineSize line)
{
    std::deque<Paragraph> paragraphs;
    for (qsizetype i = 0; i < cells.size(); ++i)
        paragraphs.emplace_back(cells[i], columns[i], line.font == PrinterFont::A ? 22 : 18, 1.25);
    return pictureOf(paragraphs, line.dots());
}
