/*
 * Paints one arc with round ends and repaints it whenever a property changes.
 */
#include "components/waiting/spinner_arc.h"
#include <QPainter>

static constexpr qreal stroke = 3;

SpinnerArc::SpinnerArc(QQuickItem *parent) : QQuickPaintedItem(parent)
{
    setAntialiasing(true);
    connect(this, &SpinnerArc::changed, this, [this] { update(); });
}

void SpinnerArc::paint(QPainter *painter)
{
    painter->setPen(QPen(m_colour, stroke, Qt::SolidLine, Qt::RoundCap));
    const qreal inset = stroke / 2 + 0.5;
    // Qt counts sixteenths of a degree, counter-clockwise from three o'clock. Starting at 90 and
    // subtracting makes turn 0 the top and 0.25 three o'clock; the negative span runs clockwise.
    painter->drawArc(boundingRect().adjusted(inset, inset, -inset, -inset), int((90 - 360 * m_turn) * 16),
                     int(-360 * m_share * 16));
}
