#pragma once
#include "paper/pages/grid.h"
#include <functional>

class QPainter;

namespace pages {
// The least that goes onto a page in one piece: a line of text across all its columns, a rule, a picture.
struct Strip {
    double height = 0;
    std::function<void(QPainter &)> paint = {}; // in points, from its top left corner
    bool mayBeginPage = false;
    QList<Strip> heading = {}; // goes before it when it begins a page
};

QList<Strip> stripsOf(const Grid &grid, double width);
void drawStroke(QPainter &painter, const Stroke &stroke, const QLineF &line);
} // namespace pages
