/*
 * Plays the part of the printer: it takes a job byte by byte and builds both a list of lines and a
 * picture of the paper. Text gathers in pieces until a line feed, and stripes gather until the
 * line spacing is restored; only then do they join the result. The first fault is kept and ends
 * the loop, so the state after it need not make sense. A Printer reads one job and is used once.
 */
#include "paper/tests/receipt_reader.h"
#include <QPainter>

using namespace Qt::StringLiterals;

static QImage white(int width, int height)
{
    QImage picture(width, height, QImage::Format_RGB32);
    picture.fill(Qt::white);
    return picture;
}

// The first picture sets the width. No pictures, or only ones without height, give a null image,
// which show() reports as a fault.
static QImage stacked(const QList<QImage> &pictures)
{
    int height = 0;
    for (const QImage &picture : pictures)
        height += picture.height();
    if (height == 0) return {};
    QImage all = white(pictures.first().width(), height);
    QPainter painter(&all);
    for (const QImage &picture : pictures) {
        painter.drawImage(0, 0, picture);
        painter.translate(0, picture.height());
    }
    painter.end();
    return all;
}

namespace {
class Printer {
public:
    Printer(const QByteArray &bytes, int dots) : m_bytes(bytes), m_dots(dots) {}

    ReadReceipt print()
    {
        while (m_at < m_bytes.size() && m_read.fault.isEmpty()) {
            // Bytes from 0xA0 up mean the same letters in Latin-1 and code page 1252, so the byte
            // can serve as the QChar. Those from 0x80 to 0x9F differ and are refused.
            const int byte = next();
            if (byte == 0x1B)
                escape(next());
            else if (byte == 0x1D)
                group(next());
            else if (byte == 0x1C)
                expect({'.'});
            else if (byte == 0x0A)
                lineFeed();
            else if (byte < 0x20 || (byte >= 0x7F && byte < 0xA0))
                fail("unknown command");
            else if (byte >= 0xA0 && !m_hasCodeTable)
                fail("a letter without its code table");
            else
                character(QChar(byte));
        }
        if (!m_pieces.isEmpty() || !m_stripes.isEmpty()) fail("the last line is not printed");
        m_read.paper = stacked(m_paper);
        return m_read;
    }

private:
    // Keeps the first reason only, as later ones may just follow from it. The number is the count
    // of bytes read by then.
    void fail(const char *why)
    {
        if (m_read.fault.isEmpty()) m_read.fault = u"%1 before byte %2"_s.arg(QLatin1String(why)).arg(m_at);
    }

    // Past the end it gives 0, so a command that still wants bytes runs to its end without reading
    // outside the job.
    int next()
    {
        if (m_at < m_bytes.size()) return uchar(m_bytes[m_at++]);
        fail("a command is cut short");
        return 0;
    }

    int number()
    {
        // The low byte comes first: 3E 01 is 62 + 256 = 318. It is read in a statement of its own
        // because the operands of + have no fixed order.
        const int low = next();
        return low + 256 * next();
    }

    int expect(const QList<int> &allowed) // which of them came
    {
        const qsizetype index = allowed.indexOf(next());
        // The caller still gets -1, which does no harm as the loop stops at the fault.
        if (index < 0) fail("unknown command");
        return int(index);
    }

    void escape(int command)
    {
        switch (command) {
        case '$':
            m_x = number();
            // Makes the next character start a new piece, even where it directly follows the last
            // one.
            m_placed = true;
            return;
        case 'a':
            if (m_x > 0) fail("alignment within a line");
            m_align = expect({'0', '1', '2'});
            return;
        case 'E':
            m_bold = expect({0, 1}) == 1;
            return;
        case 'M':
            // On 576 dots, 48 characters of 12 dots fit in a line, or 64 of 9.
            m_characterWidth = expect({0, 1}) == 1 ? 9 : 12;
            return;
        case 't':
            expect({16});
            m_hasCodeTable = true;
            return;
        case 'd':
            for (int lines = next(); lines > 0; --lines)
                lineFeed();
            return;
        case '3':
            expect({0});
            // Without spacing, the line feed after a stripe adds no line, so the stripes of a
            // picture touch.
            m_spaced = false;
            return;
        case '*':
            return stripe();
        case '2':
            m_spaced = true;
            // Restoring the spacing marks the end of the picture. With no stripes before it, this
            // is a fault.
            return show(stacked(std::exchange(m_stripes, {})));
        default:
            fail("unknown command");
        }
    }

    void group(int command)
    {
        if (!m_pieces.isEmpty()) fail("picture or cut within a line");
        if (command == 'v') return raster();
        if (command == '\f') return void(++m_read.labels);
        if (command != 'V') return fail("unknown command");
        expect({'1'});
        ++m_read.cuts;
    }

    void character(QChar character)
    {
        // Wraps as the paper ends: at 12 dots each, the 49th character on 576 dots starts a new
        // line.
        if (m_x + m_characterWidth > m_dots) lineFeed();
        if (!m_pieces.isEmpty() && m_x < m_pieces.last().right) fail("text over other text");
        if (m_pieces.isEmpty() || m_placed) m_pieces.append({{}, m_x, m_x, m_bold});
        m_placed = false;
        m_pieces.last().text += character;
        m_pieces.last().right = m_x += m_characterWidth;
    }

    // Alignment 0, 1 or 2 gives none, half or all of the free room: 48 dots of text on 576 move by
    // 0, 264 or 528.
    int indent(int width) const { return std::max(0, (m_dots - width) * m_align / 2); }

    void lineFeed()
    {
        if (!m_spaced) return; // between two stripes
        QImage line = white(m_dots, 30);
        QPainter painter(&line);
        QFont font(u"Courier Prime"_s);
        font.setPixelSize(m_characterWidth * 5 / 3);
        for (ReadReceipt::Piece &piece : m_pieces) {
            piece.left += indent(m_x);
            piece.right += indent(m_x);
            font.setBold(piece.bold);
            painter.setFont(font);
            // Letter by letter, so that each stands in its column whatever width the font has.
            for (int i = 0; i < piece.text.size(); ++i)
                painter.drawText(piece.left + i * m_characterWidth, 20, piece.text.mid(i, 1));
        }
        painter.end();
        m_paper += line;
        m_read.lines.append({std::exchange(m_pieces, {}), {}});
        // Only now, because indent() above needs the width of the whole line. Bold, alignment and
        // character width stay for the next one.
        m_x = 0;
    }

    void stripe()
    {
        expect({33});
        if (m_spaced) fail("gaps between the stripes of a picture");
        QImage stripe = white(number(), 24);
        // Each column is three bytes from top to bottom, eight dots to a byte, the highest bit
        // first.
        for (int x = 0; x < stripe.width(); ++x)
            for (int y = 0; y < 24; y += 8)
                dots(stripe, {x, y}, {0, 1});
        m_stripes += stripe;
    }

    void raster()
    {
        expect({'0'});
        expect({0});
        // The width is counted in bytes, so a picture 9 dots wide arrives as 2 and becomes 16
        // here.
        const int width = 8 * number(), height = number();
        if (height >= 9 * 256) return fail("a picture higher than a printer takes");
        // Checked before the picture is made, so a wrong size costs neither memory nor a long
        // loop.
        if (qsizetype(width / 8) * height > m_bytes.size() - m_at) return fail("a command is cut short");
        QImage picture = white(width, height);
        for (int y = 0; y < height; ++y)
            for (int x = 0; x < width; x += 8)
                dots(picture, {x, y}, {1, 0});
        show(picture);
    }

    void dots(QImage &picture, QPoint at, QPoint step)
    {
        const int byte = next();
        for (int bit = 0x80; bit > 0; bit >>= 1, at += step) {
            if (!(byte & bit)) continue;
            // White dots may lie beyond the edge, as padding does; only a black one is lost print.
            if (at.x() >= m_dots) fail("a dot beside the paper");
            picture.setPixel(at, 0xFF000000);
        }
    }

    void show(const QImage &picture)
    {
        if (picture.isNull()) return fail("an empty picture");
        QImage line = white(m_dots, picture.height());
        QPainter(&line).drawImage(indent(picture.width()), 0, picture);
        m_paper += line;
        m_read.lines.append({{}, picture});
    }

    const QByteArray m_bytes;
    const int m_dots;
    qsizetype m_at = 0;

    int m_x = 0;
    bool m_placed = false;
    int m_align = 0;
    bool m_bold = false;
    int m_characterWidth = 12;
    bool m_spaced = true;
    bool m_hasCodeTable = false;

    QList<ReadReceipt::Piece> m_pieces;
    QList<QImage> m_stripes;
    QList<QImage> m_paper;
    ReadReceipt m_read;
};
} // namespace

QString ReadReceipt::Line::text() const
{
    if (!picture.isNull()) return u"[picture]"_s;
    QStringList texts;
    for (const Piece &piece : pieces)
        texts += piece.text;
    return texts.join(u'|');
}

QStringList ReadReceipt::texts() const
{
    QStringList texts;
    // Drops a line made of nothing but dashes, and an empty one too, as 0 < 0 is false.
    for (const Line &line : lines)
        if (const QString text = line.text(); text.count(u'-') < text.size()) texts += text;
    return texts;
}

QList<QImage> ReadReceipt::pictures() const
{
    QList<QImage> pictures;
    for (const Line &line : lines)
        if (!line.picture.isNull()) pictures += line.picture;
    return pictures;
}

ReadReceipt readReceipt(const QByteArray &bytes, int dots)
{
    return Printer(bytes, dots).print();
}
