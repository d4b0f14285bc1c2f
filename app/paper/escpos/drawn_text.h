#pragma once
#include "paper/escpos/columns.h"
#include <QImage>

// Text as a picture, for letters that a printer does not have.
namespace drawnText {
QImage heading(const QString &text, Roll roll); // large and centred; null for a blank text
QImage row(const Cells &cells, const QList<Column> &columns, LineSize line);
} // namespace drawnText
