#pragma once
#include "paper/escpos/cell.h"
#include "paper/escpos/roll.h"

// The dots in which a cell's text may stand.
struct Column {
    int left = 0;
    int width = 0;

    double startOf(double textWidth, Align align) const;
};

// A column for each cell. None: the figures don't leave each text so many characters.
QList<Column> columnsOf(const Cells &cells, LineSize line, int narrowestText);
