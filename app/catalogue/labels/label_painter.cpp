#include "catalogue/labels/label_painter.h"
#include "scanner/codes.h"
#include <QPainter>
#include <QTextLayout>

using namespace Qt::StringLiterals;

// Bars of whole dots are read; scaled ones, and those of a single dot, often are not.
static constexpr int thinnestStripe = 2, thickestStripe = 3;
static constexpr int quietStripes = 10; // white, at each end
static constexpr int margin = 12;       // no roll runs quite straight

static int dotsPerStripe(const QList<bool> &stripes, LabelRoll roll)
{
    return std::min(thickestStripe, roll.dots().width() / int(stripes.size() + 2 * quietStripes));
}

static QFont fontOf(int size, QFont::Weight weight)
{
    QFont font(u"Inter"_s);
    font.setPixelSize(size);
    font.setWeight(weight);
    font.setKerning(false);                            // it would hide the point of "7.1" under the 7
    font.setHintingPreference(QFont::PreferNoHinting); // the same line breaks at any scale
    font.setStyleStrategy(QFont::NoSubpixelAntialias);
    return font;
}

static int lineHeight(const QFont &font)
{
    return font.pixelSize() * 5 / 4;
}

// At most two. The second loses its middle, for the end tells a product's variants apart.
static QStringList linesOf(const QString &name, const QFont &font, int width)
{
    QTextLayout layout(name, font);
    QTextOption option;
    option.setWrapMode(QTextOption::WrapAtWordBoundaryOrAnywhere);
    layout.setTextOption(option);
    layout.beginLayout();
    QTextLine first = layout.createLine();
    first.setLineWidth(width);
    const int length = first.textLength();
    layout.endLayout();

    if (length >= name.size()) return {name};
    return {name.left(length).trimmed(),
            QFontMetricsF(font).elidedText(name.mid(length), Qt::ElideMiddle, width)};
}

// Centred, and squeezed if need be: a price or code is never cut.
static void paintLine(QPainter &painter, const QString &text, const QFont &font, const QRect &within, int top)
{
    const double natural = std::max(1.0, QFontMetricsF(font).horizontalAdvance(text));
    const double width = std::min<double>(natural, within.width());
    painter.save();
    painter.setFont(font);
    painter.translate(within.left() + qRound((within.width() - width) / 2), top + font.pixelSize());
    painter.scale(width / natural, 1);
    painter.drawText(0, 0, text);
    painter.restore();
}

static void paintBars(QPainter &painter, const QList<bool> &stripes, LabelRoll roll, int top, int bottom)
{
    const int dots = dotsPerStripe(stripes, roll);
    const int left = (roll.dots().width() - int(stripes.size()) * dots) / 2;
    for (int first = 0, end = 0; first < stripes.size(); first = end) {
        while (end < stripes.size() && stripes[end] == stripes[first])
            ++end;
        if (stripes[first])
            painter.fillRect(left + first * dots, top, (end - first) * dots, bottom - top, Qt::black);
    }
}

labelPainter::Obstacle labelPainter::obstacle(const BarcodeLabel &label, LabelRoll roll)
{
    const QList<bool> stripes = codes::code128(label.code);
    if (stripes.isEmpty()) return Obstacle::UnfitCode;
    return dotsPerStripe(stripes, roll) < thinnestStripe ? Obstacle::TooLong : Obstacle::None;
}

void labelPainter::paint(QPainter &painter, const BarcodeLabel &label, LabelRoll roll)
{
    const bool isTall = roll.height > 30;
    const QFont nameFont = fontOf(isTall ? 28 : 21, QFont::DemiBold);
    const QFont codeFont = fontOf(isTall ? 22 : 18, QFont::Medium);
    const QFont priceFont = fontOf(isTall ? 38 : 26, QFont::Bold);
    const QRect within = QRect({}, roll.dots()).adjusted(margin, margin, -margin, -margin);
    painter.setPen(Qt::black);

    int top = within.top();
    for (const QString &line : linesOf(label.name, nameFont, within.width())) {
        paintLine(painter, line, nameFont, within, top);
        top += lineHeight(nameFont);
    }
    const int priceTop = within.top() + within.height() - lineHeight(priceFont);
    const int codeTop = priceTop - lineHeight(codeFont);
    if (obstacle(label, roll) == Obstacle::None)
        paintBars(painter, codes::code128(label.code), roll, top + 6, codeTop - 2);
    paintLine(painter, label.code, codeFont, within, codeTop);
    paintLine(painter, label.price, priceFont, within, priceTop);
}
