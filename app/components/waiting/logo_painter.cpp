/*
 * Paints the mark from a fixed list of vector shapes, each with its own part of the loop. setT()
 * stores the moment and asks for a repaint; paint() then fits the design to the item, works out
 * how far each shape has come, and passes it to grow() if it is filled or to draw() if it is a
 * stroke. The list is built at the first painting and shared by all items, so nothing may depend
 * on one item in it.
 */
#include "components/waiting/logo_painter.h"
#include <QEasingCurve>
#include <QPainter>
#include <QPainterPath>
#include <algorithm>
#include <vector>

static constexpr QRgb deepBlue = 0xFF02246B;

// The mark is designed on an area of 300 x 302, with a little room on both sides.
struct Shape {
    QPainterPath path;
    double begins, ends; // when it appears
    QRgb colour;
    double stroke; // 0: filled, and growing from its centre; otherwise drawn from its start
};

// A hole that reaches over the edge opens the frame there: the second frame begins at x = 120 but
// its hole at 72, so it is open on the left.
static QPainterPath frame(const QRectF &outer, double outerRadius, const QRectF &hole, double holeRadius)
{
    QPainterPath path, cut;
    path.addRoundedRect(outer, outerRadius, outerRadius);
    cut.addRoundedRect(hole, holeRadius, holeRadius);
    return path.subtracted(cut);
}

static QPainterPath stem()
{
    QPainterPath path({2, 194});
    path.lineTo(2, 35);
    path.quadTo(2, 0, 37, 0);
    path.lineTo(58, 0);
    path.quadTo(90, 8, 90, 45);
    path.lineTo(90, 150);
    path.closeSubpath();
    return path;
}

static QPainterPath ribbon()
{
    QPainterPath path({225, 112});
    path.cubicTo(160, 128, 90, 130, 45, 175);
    path.cubicTo(5, 215, 15, 275, 70, 295);
    path.cubicTo(120, 310, 160, 300, 205, 262);
    return path;
}

static QPainterPath cyan()
{
    QPainterPath path({26, 185});
    path.cubicTo(2, 225, 15, 275, 62, 298);
    return path;
}

static QPainterPath leaf()
{
    QPainterPath path({240, 37});
    path.quadTo(246, 85, 200, 100);
    path.quadTo(190, 75, 205, 62);
    path.quadTo(228, 55, 240, 37);
    path.closeSubpath();
    return path;
}

static const std::vector<Shape> &shapes()
{
    // The order is that of painting, not of appearing: a later shape covers an earlier one where
    // they overlap.
    static const std::vector<Shape> shapes{
        {frame({QPointF(70, 0), QPointF(285, 135)}, 60, {QPointF(88, 37), QPointF(200, 102)}, 26), 0.05, 0.30,
         0xFF0A66F5, 0},
        {frame({QPointF(120, 140), QPointF(300, 302)}, 62, {QPointF(72, 185), QPointF(228, 238)}, 26), 0.15,
         0.40, deepBlue, 0},
        {stem(), 0.00, 0.25, deepBlue, 0},
        {ribbon(), 0.25, 0.58, 0xFF0A66F5, 50},
        {cyan(), 0.42, 0.66, 0xFF12A4FF, 26},
        {leaf(), 0.58, 0.78, 0xFF6EDC3B, 0},
    };
    return shapes;
}

static void grow(QPainter *painter, const Shape &shape, const QColor &colour, double progress)
{
    static const QEasingCurve overshoot(QEasingCurve::OutBack);
    // OutBack runs past 1 and returns to it, so a shape is for a moment larger than designed and
    // ends at its exact size.
    const double scale = overshoot.valueForProgress(progress);
    const QPointF centre = shape.path.boundingRect().center();
    painter->save();
    // Moving the centre to the origin and back again keeps it in place; scaling alone would make
    // the shape slide out of the corner.
    painter->translate(centre);
    painter->scale(scale, scale);
    painter->translate(-centre);
    painter->fillPath(shape.path, colour);
    painter->restore();
}

static void draw(QPainter *painter, const Shape &shape, const QColor &colour, double progress)
{
    static const QEasingCurve ease(QEasingCurve::InOutQuad);
    QPen pen(colour, shape.stroke, Qt::CustomDashLine, Qt::RoundCap, Qt::RoundJoin);
    const double length = shape.path.length() / shape.stroke; // dashes are measured in pen widths
    // One dash grows along the path, and the gap after it is twice the path's length, so that no
    // second dash can show. A path of 500 with a pen of 50 has length 10: halfway, the dash is 5
    // and the gap 20.
    pen.setDashPattern({length * ease.valueForProgress(progress), 2 * length});
    painter->strokePath(shape.path, pen);
}

LogoPainter::LogoPainter(QQuickItem *parent) : QQuickPaintedItem(parent)
{
    setAntialiasing(true);
}

void LogoPainter::setT(double t)
{
    if (m_t == t) return;
    m_t = t;
    Q_EMIT tChanged();
    update();
}

void LogoPainter::paint(QPainter *painter)
{
    // Only the width decides the size; the height just centres the mark. At a width of 372 the
    // margins leave 372 / 1.2 = 310, so the scale is 1.
    const double scale = width() / (1 + 2 * margin()) / 310;
    // Everything stays opaque until 0.86 and is gone at 1; at 0.93 the fade is 0.5.
    const double fade = m_t > 0.86 ? std::clamp(1 - (m_t - 0.86) / 0.14, 0.0, 1.0) : 1;
    painter->translate((width() - 300 * scale) / 2, (height() - 302 * scale) / 2);
    painter->scale(scale, scale);
    for (const Shape &shape : shapes()) {
        // The share of the shape's own time that has passed: one that runs from 0.58 to 0.78 is at
        // 0.5 when t is 0.68.
        const double progress = std::clamp((m_t - shape.begins) / (shape.ends - shape.begins), 0.0, 1.0);
        if (progress == 0) continue;
        // Strokes show their progress by their length, so only filled shapes become opaque
        // gradually.
        painter->setOpacity(shape.stroke > 0 ? fade : progress * fade);
        // The constant only marks the shapes that take the item's own colour; the others keep the
        // one in the list.
        const QColor colour = shape.colour == deepBlue ? m_deepBlue : QColor(shape.colour);
        (shape.stroke > 0 ? draw : grow)(painter, shape, colour, progress);
    }
}
