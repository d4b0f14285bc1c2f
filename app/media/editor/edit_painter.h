#pragma once
#include "media/editor/edits.h"

class QPainter;

// Paints strokes and labels, in canvas coordinates, in any thread.
namespace EditPainter {
// On the screen a label's lines are left-aligned and unbroken, and its background begins at its position. In
// a file they are centred and broken at the canvas's edge, and its text begins there.
enum class Target { screen, file };

void paint(QPainter &painter, const Edits &edits, Target target);
QRectF placeOnScreen(const TextItem &label);
} // namespace EditPainter
