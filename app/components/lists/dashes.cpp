#include "components/lists/dashes.h"
#include "core/theme.h"
#include <QPainter>
#include <QPainterPath>
#include <cmath>

// Dash lengths in pixels; a pen counts in its own width.
static QPen dashedPen(const QColor &colour, qreal width, qreal dash, qreal gap, Qt::PenCapStyle cap)
{
    QPen pen(colour, width, Qt::CustomDashLine, cap);
    pen.setDashPattern({dash / width, gap / width});
    return pen;
}

DotedDivider::DotedDivider(QQuickItem *parent) : QQuickPaintedItem(parent)
{
    setImplicitHeight(1.5);
    setAntialiasing(true);
    connect(this, &DotedDivider::lookChanged, this, [this] { update(); });
    connect(&appContainer.read(theme), &Theme::changed, this, [this] { update(); });
}

void DotedDivider::paint(QPainter *painter)
{
    painter->setPen(
        dashedPen(m_colour.isValid() ? m_colour : theme->divider(), height(), 5, 3, Qt::RoundCap));
    painter->drawLine(QLineF(m_left, height() / 2, width() - m_right, height() / 2));
}

DashedBorder::DashedBorder(QQuickItem *parent) : QQuickPaintedItem(parent)
{
    setAntialiasing(true);
    connect(this, &DashedBorder::lookChanged, this, [this] { update(); });
    connect(&appContainer.read(theme), &Theme::changed, this, [this] { update(); });
}

qreal DashedBorder::evenGap(qreal side, qreal dash, qreal leastGap)
{
    const qreal dashes = std::trunc(side / (dash + leastGap));
    return dashes > 0 ? (side - dashes * dash) / dashes : std::numeric_limits<qreal>::infinity();
}

void DashedBorder::paint(QPainter *painter)
{
    const qreal inset = m_strokeWidth / 2;
    const QSizeF size(width() - m_strokeWidth, height() - m_strokeWidth);
    const qreal radius = std::clamp(m_radius - inset, 0.0, std::min(size.width(), size.height()) / 2);

    // Each side lies on top once: from the middle of its left corner to the middle of its right one.
    painter->translate(inset, inset);
    for (int side = 0; side < 4; ++side) {
        const qreal length = side % 2 ? size.height() : size.width();
        QPainterPath path;
        const QRectF corner(0, 0, 2 * radius, 2 * radius);
        path.arcMoveTo(corner, 135);
        path.arcTo(corner, 135, -45);
        path.lineTo(length - radius, 0);
        path.arcTo(corner.translated(length - 2 * radius, 0), 90, -45);

        const qreal gap = std::min(evenGap(path.length(), m_dash, m_gap), 1e6);
        QPen pen =
            dashedPen(m_colour.isValid() ? m_colour : theme->line(), m_strokeWidth, m_dash, gap, Qt::FlatCap);
        pen.setDashOffset(m_dash / 2 / m_strokeWidth);
        painter->strokePath(path, pen);
        painter->translate(length, 0);
        painter->rotate(90);
    }
}
