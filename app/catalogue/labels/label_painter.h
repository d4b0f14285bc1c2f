#pragma once
#include "catalogue/labels/barcode_label.h"
#include "catalogue/labels/label_roll.h"

class QPainter;

// The look of a label, for the screen, the PDF and the printer alike. It runs on any thread.
namespace labelPainter {
enum class Obstacle { None, UnfitCode, TooLong };
Obstacle obstacle(const BarcodeLabel &label, LabelRoll roll);

// Black on what is there, within roll.dots(): the painter's unit is a printer's dot. With an obstacle there
// are no bars.
void paint(QPainter &painter, const BarcodeLabel &label, LabelRoll roll);
} // namespace labelPainter
