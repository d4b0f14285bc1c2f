/*
 * Paints the track as a full circle and the progress as an arc over it.
 */
#include "health/blocks/ring_painter.h"
#include <QPainter>

static constexpr qreal strokeWidth = 7;

RingPainter::RingPainter(QQuickItem *parent) : QQuickPaintedItem(parent)
{
    setAntialiasing(true);
    connect(this, &RingPainter::changed, this, [this] { update(); });
}

void RingPainter::paint(QPainter *painter)
{
    // The pen straddles the outline, so a width of 100 needs a ring of 93.
    QRectF ring(0, 0, width() - strokeWidth, width() - strokeWidth);
    ring.moveCenter(boundingRect().center());
    painter->setPen(QPen(m_trackColor, strokeWidth));
    painter->drawEllipse(ring);
    if (m_progress <= 0) return;
    painter->setPen(QPen(m_color, strokeWidth, Qt::SolidLine, Qt::RoundCap));
    // Qt counts sixteenths of a degree anticlockwise from three o'clock: 0.25 spans -1440.
    painter->drawArc(ring, 90 * 16, -qRound(std::min(m_progress, 1.0) * 360 * 16));
}
