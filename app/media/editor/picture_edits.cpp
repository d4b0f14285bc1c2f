/*
 * Changes the strokes and labels of one picture and keeps the labels within reach on the canvas.
 * Nearly every change ends in settle(), which moves stray labels back, updates the page's unsaved
 * mark and emits changed(). A stroke that grows is the exception: it reports only the new piece,
 * as it comes with each movement of the pointer. Indices from outside are checked, and a wrong one
 * changes nothing.
 */
#include "media/editor/picture_edits.h"
#include "core/pages/this_page.h"
#include "media/editor/edit_painter.h"

static constexpr qreal LeastInSight = 24; // of a label at the right or lower edge

static QPointF within(QPointF point, QSizeF room)
{
    // The lower bound is applied last, so a room below zero gives 0: a canvas 20 wide less 24 is
    // -4. With std::clamp() such bounds would be undefined.
    return {std::max(0.0, std::min(point.x(), room.width())),
            std::max(0.0, std::min(point.y(), room.height()))};
}

QVariantList PictureEdits::labelPlaces() const
{
    QVariantList places;
    for (const TextItem &label : m_edits.texts)
        places += EditPainter::placeOnScreen(label);
    return places;
}

void PictureEdits::setCanvasSize(QSizeF size)
{
    if (size.isEmpty() || size == m_edits.canvasSize) return;
    m_edits.canvasSize = size;
    settle();
}

void PictureEdits::resetImageCache()
{
    // With no canvas size, settle() leaves the labels where they are until the next picture
    // reports its own.
    m_edits.canvasSize = {};
    m_edits.strokes.clear();
    settle();
}

void PictureEdits::panStart(QPointF point, const QColor &color, qreal width)
{
    // The stroke starts with its first point, which keeps the rule that a stroke is never empty
    // and lets panUpdate() read the last one.
    m_edits.strokes += {color, width, QPolygonF({point})};
    settle();
}

void PictureEdits::panUpdate(QPointF point)
{
    if (!hasStrokes()) return;
    Stroke &stroke = m_edits.strokes.last();
    const QPointF from = stroke.points.last(), to = within(point, m_edits.canvasSize);
    if (from == to) return;
    stroke.points += to;
    // A line reaches half its width to each side, so the full width leaves a margin for smoothed
    // edges: 7 for a line that needs 3.5.
    const qreal reach = stroke.width;
    Q_EMIT strokeGrew(QRectF(from, to).normalized().adjusted(-reach, -reach, reach, reach));
}

void PictureEdits::undoStroke()
{
    if (!hasStrokes()) return;
    m_edits.strokes.removeLast();
    settle();
}

void PictureEdits::addText(TextItem label)
{
    // Before the first layout a canvas of 300 by 400 is assumed, which puts the label at (45,
    // 160); settle() pulls it in if the real one turns out smaller.
    const QSizeF canvas = m_edits.canvasSize.isEmpty() ? QSizeF(300, 400) : m_edits.canvasSize;
    label.position = {0.15 * canvas.width(), 0.4 * canvas.height()};
    m_edits.texts += label;
    settle();
}

void PictureEdits::replaceText(int index, const TextItem &label)
{
    if (!isLabel(index)) return;
    m_edits.texts[index] = label;
    settle();
}

void PictureEdits::moveText(int index, qreal x, qreal y)
{
    if (!isLabel(index)) return;
    m_edits.texts[index].position += QPointF(x, y);
    settle();
}

void PictureEdits::pinchText(int index, qreal factor)
{
    if (!isLabel(index)) return;
    qreal &scale = m_edits.texts[index].scale;
    // Only a twentieth of the pinch counts at each step, since the steps multiply: a factor of 1.5
    // takes a scale of 2 to 2.05.
    scale = std::clamp(scale * (1 + (factor - 1) * 0.05), 0.4, 6.0);
    settle();
}

void PictureEdits::deleteText(int index)
{
    if (!isLabel(index)) return;
    m_edits.texts.removeAt(index);
    settle();
}

// On a canvas of 300 by 400 a label's position ends at (276, 376), so a corner stays in sight to
// drag it back by.
void PictureEdits::settle()
{
    if (!m_edits.canvasSize.isEmpty())
        for (TextItem &label : m_edits.texts)
            label.position = within(label.position, m_edits.canvasSize - QSizeF(LeastInSight, LeastInSight));
    ThisPage::setUnsaved(this, hasEdits());
    Q_EMIT changed();
}
