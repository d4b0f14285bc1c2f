/*
 * Paints the strokes first and the labels over them, for the screen and for a file alike.
 * TextBlock measures and draws a label in layout units of a fixed font size, and its scale turns
 * these into canvas units. The target decides only how a label's lines are set and where its
 * background lies. placeOnScreen() measures with the same class and padding as the screen
 * painting, so a change to one has to be made in the other.
 */
#include "media/editor/edit_painter.h"
#include <QPainter>
#include <QTextLayout>

static constexpr QMarginsF Padding(10, 4, 10, 4);

namespace {
// A font has whole pixels and a label has not: it is set in one size, and scaled.
class TextBlock {
public:
    // QTextLayout breaks lines at the line separator, not at a newline. A label of font size 28
    // and scale 2 gets the factor 56 / 64 = 0.875.
    explicit TextBlock(const TextItem &label)
        : m_layout(QString(label.text).replace(u'\n', QChar::LineSeparator), label.font(SetSize)),
          m_scale(label.fontSize * label.scale / SetSize)
    {
        // The first pass only finds the natural widths, as the width is still 0; the widest line
        // then becomes the width of the block.
        setLines(QTextOption::NoWrap, Qt::AlignLeft);
        for (int line = 0; line < m_layout.lineCount(); ++line)
            m_size.setWidth(std::max(m_size.width(), m_layout.lineAt(line).naturalTextWidth()));
    }

    void centreWithin(qreal width)
    {
        const bool fits = size().width() <= width;
        // The limit comes in canvas units and the layout wants its own: 200 at a factor of 0.5 are
        // 400. A block that fits keeps its width, and its lines are centred under the widest one.
        if (!fits) m_size.setWidth(width / m_scale);
        setLines(fits ? QTextOption::NoWrap : QTextOption::WrapAtWordBoundaryOrAnywhere, Qt::AlignHCenter);
    }

    QSizeF size() const { return m_size * m_scale; }

    void paint(QPainter &painter, QPointF topLeft) const
    {
        painter.save();
        painter.translate(topLeft);
        painter.scale(m_scale, m_scale);
        m_layout.draw(&painter, {});
        painter.restore();
    }

private:
    static constexpr int SetSize = 64;

    void setLines(QTextOption::WrapMode wrap, Qt::Alignment alignment)
    {
        QTextOption option(alignment);
        option.setWrapMode(wrap);
        // In right-to-left text Qt mirrors AlignLeft; a fixed direction keeps the lines at the
        // left.
        option.setTextDirection(Qt::LeftToRight);
        m_layout.setTextOption(option);
        // The layout may run twice, and the heights of the first pass must not add to those of the
        // second.
        m_size.setHeight(0);
        m_layout.beginLayout();
        for (QTextLine line = m_layout.createLine(); line.isValid(); line = m_layout.createLine()) {
            line.setLineWidth(m_size.width());
            line.setPosition({0, m_size.height()});
            m_size.rheight() += line.height();
        }
        m_layout.endLayout();
    }

    QTextLayout m_layout;
    qreal m_scale;
    QSizeF m_size{0, 0};
};
} // namespace

static void paintStroke(QPainter &painter, const Stroke &stroke)
{
    if (stroke.points.size() > 1) {
        painter.setPen(QPen(stroke.color, stroke.width, Qt::SolidLine, Qt::RoundCap, Qt::RoundJoin));
        return painter.drawPolyline(stroke.points);
    }
    // A tap leaves a single point, which makes no line, so it becomes a dot as wide as the stroke.
    // Reading the first point relies on a stroke never being empty.
    painter.setPen(Qt::NoPen);
    painter.setBrush(stroke.color);
    painter.drawEllipse(stroke.points.first(), stroke.width / 2, stroke.width / 2);
}

static void paintLabel(QPainter &painter, const TextItem &label, QSizeF canvas, EditPainter::Target target)
{
    TextBlock block(label);
    QPointF topLeft = label.position;
    // At least 1, so that a label at or beyond the right edge still has a width to wrap in.
    if (target == EditPainter::Target::file)
        block.centreWithin(std::max(1.0, canvas.width() - topLeft.x()));
    else if (label.hasBackground)
        topLeft += QPointF(Padding.left(), Padding.top());

    if (label.hasBackground) {
        painter.setPen(Qt::NoPen);
        painter.setBrush(label.color);
        painter.drawRoundedRect(QRectF(topLeft, block.size()) + Padding, 8, 8);
    }
    painter.setPen(label.textColor());
    block.paint(painter, topLeft);
}

void EditPainter::paint(QPainter &painter, const Edits &edits, Target target)
{
    painter.setRenderHints(QPainter::Antialiasing | QPainter::TextAntialiasing);
    for (const Stroke &stroke : edits.strokes)
        paintStroke(painter, stroke);
    for (const TextItem &label : edits.texts)
        paintLabel(painter, label, edits.canvasSize, target);
}

QRectF EditPainter::placeOnScreen(const TextItem &label)
{
    return {label.position, TextBlock(label).size().grownBy(label.hasBackground ? Padding : QMarginsF())};
}
