#include "paper/pages/set_text.h"
#include <QPainter>

using namespace Qt::StringLiterals;
using namespace pages;

// A font's size and some of its measures are whole pixels, so texts are set at this many to the point.
static constexpr double fine = 10;

static QFont fontOf(const Text &text)
{
    QFont font(u"Inter"_s);
    font.setPixelSize(qRound(text.size * fine));
    font.setBold(text.bold);
    font.setUnderline(text.underlined);
    font.setHintingPreference(QFont::PreferNoHinting);
    // Inter swaps "-", ":" and "x" beside digits for shapes that can't be searched for or copied from a PDF.
    // Hindi is shaped all the same.
    font.setStyleStrategy(QFont::PreferNoShaping);
    return font;
}

static QString printable(QString text)
{
    for (QChar &letter : text)
        if (letter.category() == QChar::Other_Control)
            letter = letter == u'\n' ? QChar::LineSeparator : QChar::Space;
    return text;
}

SetText::SetText(const Text &text, double width, Qt::Alignment align)
    : m_text(text),
      m_layout(std::make_shared<QTextLayout>(printable(text.text), fontOf(text)))
{
    QTextOption option(align | Qt::AlignAbsolute);
    option.setWrapMode(QTextOption::WrapAtWordBoundaryOrAnywhere);
    option.setUseDesignMetrics(true);
    m_layout->setTextOption(option);
    m_layout->setCacheEnabled(true);
    m_layout->beginLayout();
    for (QTextLine line = m_layout->createLine(); line.isValid(); line = m_layout->createLine())
        line.setLineWidth((width - text.padding.left() - text.padding.right()) * fine);
    m_layout->endLayout();
}

double SetText::unbrokenWidth(const Text &text)
{
    const SetText set(text, 10'000, Qt::AlignLeft);
    double widest = 0;
    for (int i = 0; i < set.lineCount(); ++i)
        widest = std::max(widest, set.m_layout->lineAt(i).naturalTextWidth());
    return widest / fine + 1 + text.padding.left() + text.padding.right();
}

void SetText::drawLine(QPainter &painter, int index, QPointF leftOnBaseline) const
{
    if (index >= lineCount()) return;
    const QTextLine line = m_layout->lineAt(index);
    painter.save();
    painter.setPen(QColor(m_text.color));
    painter.translate(leftOnBaseline + QPointF(m_text.padding.left(), 0));
    painter.scale(1 / fine, 1 / fine);
    line.draw(&painter, {0, -line.ascent()});
    painter.restore();
}
