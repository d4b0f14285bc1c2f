/*
 * Cuts a grid into strips that can be painted one below the other. stripsOf first fixes the column
 * edges for the whole grid, so that all rows line up, then sets each row's cells in those widths
 * and makes one strip per line of text. A strip carries a closure that paints its part of the row
 * later, and a copy of the heading strips for a page it may begin.
 */
#include "paper/pages/strip.h"
#include "paper/pages/set_text.h"
#include <QPainter>

using namespace pages;

void pages::drawStroke(QPainter &painter, const Stroke &stroke, const QLineF &line)
{
    // Qt draws a pen of width 0 as a hairline, not as nothing.
    if (stroke.width == 0) return;
    painter.setPen(QPen(QColor(stroke.color), stroke.width, Qt::SolidLine, Qt::FlatCap));
    painter.drawLine(line);
}

// Only a quantity with a long unit may break, at its blank.
static double widestFigure(const Grid &grid, qsizetype column, double gridWidth)
{
    double widest = 0;
    if (!grid.columns[column].holdsFigures) return widest;
    for (const Row &row : grid.rows) {
        const Text cell = row.cells.value(column);
        // In a grid 400 wide, a figure may claim up to 200, but one with a blank only 100.
        widest = std::max(
            widest, std::min(SetText::unbrokenWidth(cell), gridWidth / (cell.text.contains(u' ') ? 4 : 2)));
    }
    return widest;
}

// The left edge of each column, and the right one of the last. What figures need beyond their share is taken
// from the text, or where there is none, from what the other figures leave free.
static QList<double> edgesOf(const Grid &grid, double width)
{
    double flex = 0, shared = width;
    for (const Column &column : grid.columns) {
        flex += column.flex;
        shared -= column.width;
    }
    const bool hasText = !std::ranges::all_of(grid.columns, &Column::holdsFigures);
    QList<double> widths, free;
    for (const Column &column : grid.columns) {
        const double needed = widestFigure(grid, widths.size(), width);
        widths += std::max(column.width + shared * column.flex / flex, needed);
        free += hasText && column.holdsFigures ? 0 : widths.last() - needed;
    }
    // Say width is 300, the text's share 200 and the figures' 100, but these need 130. The excess
    // is 30, the text has 200 free, so it gives 0.15 of that and the edges are 0, 170 and 300. The
    // limit of 1 keeps a column from shrinking below what it needs.
    const double excess = std::reduce(widths.begin(), widths.end()) - width;
    const double given = std::min(1.0, excess / std::max(1.0, std::reduce(free.begin(), free.end())));

    QList<double> edges{0};
    for (qsizetype i = 0; i < widths.size(); ++i)
        edges += edges.last() + widths[i] - given * free[i];
    return edges;
}

// A strip for each line, so that a row that is higher than a page goes on on the next.
static QList<Strip> stripsOfRow(const Grid &grid, qsizetype index, const QList<double> &edges)
{
    const Row &row = grid.rows[index];
    QList<SetText> texts;
    QMarginsF padding;
    double size = 0;
    int lines = 1;
    // Cells are matched to columns by index, so a row may have fewer cells than the grid has
    // columns, but not more.
    for (qsizetype i = 0; i < row.cells.size(); ++i) {
        texts += SetText(row.cells[i], edges[i + 1] - edges[i], grid.columns[i].align);
        padding = padding | row.cells[i].padding;
        size = std::max(size, row.cells[i].size);
        lines = std::max(lines, texts.last().lineCount());
    }

    QList<Strip> strips;
    for (int line = 0; line < lines; ++line) {
        const bool isFirst = line == 0, isLast = line == lines - 1;
        // Neighbouring rows both draw the line between them, so each still has it when a page ends
        // there.
        const Stroke above = !isFirst ? Stroke() : row.above.value_or(index == 0 ? grid.outer : grid.inner);
        const Stroke below = !isLast ? Stroke() : index == grid.rows.size() - 1 ? grid.outer : grid.inner;
        const double top = isFirst ? padding.top() : 0;
        // Three lines of size 10 with padding 5 above and below give strips of 18, 13 and 18.
        const double height =
            top + 1.3 * size + (isLast ? padding.bottom() : 0); // with room for Hindi's signs
        // Captured by value, because the painting happens after this function has returned.
        const auto paint = [=, shade = row.shade, upright = grid.upright](QPainter &painter) {
            if (shade) painter.fillRect(QRectF(0, 0, edges.last(), height), QColor(*shade));
            drawStroke(painter, above, {0, 0, edges.last(), 0});
            drawStroke(painter, below, {0, height, edges.last(), height});
            for (const double edge : edges)
                drawStroke(painter, upright, {edge, 0, edge, height});
            for (qsizetype i = 0; i < texts.size(); ++i)
                texts[i].drawLine(painter, line, {edges[i], top + size});
        };
        strips += Strip{height, paint, isFirst && row.mayBeginPage};
    }
    return strips;
}

QList<Strip> pages::stripsOf(const Grid &grid, double width)
{
    const QList<double> edges = edgesOf(grid, width);
    QList<Strip> strips, heading;
    for (qsizetype row = 0; row < grid.rows.size(); ++row) {
        for (Strip strip : stripsOfRow(grid, row, edges)) {
            strip.heading = heading;
            strips += strip;
        }
        // Set only after the first row is done, so the heading's own strips carry no heading.
        if (row == 0 && grid.hasHeading) heading = strips;
    }
    return strips;
}
