#include "paper/escpos/columns.h"
#include <cmath>

static constexpr int gap = 5; // dots behind each column

double Column::startOf(double textWidth, Align align) const
{
    const double spare = width - textWidth;
    return left + (align == Align::Left ? 0 : align == Align::Right ? spare : spare / 2);
}

// What a column can't give away, in dots: its figure and a blank before it.
static int leastWidth(const Cell &cell, int ownWidth, LineSize line, int narrowestText)
{
    const int characters = cell.unbroken > 0 ? cell.unbroken : narrowestText;
    const int needed = int(std::ceil(line.dotsOf(characters + 1)));
    return line.charactersIn(ownWidth - gap) >= cell.unbroken ? std::min(ownWidth, needed) : needed;
}

QList<Column> columnsOf(const Cells &cells, LineSize line, int narrowestText)
{
    QList<int> edges{0};
    QList<int> least;
    int twelfths = 0;
    for (const Cell &cell : cells) {
        twelfths += cell.width;
        const int end = line.dots() * twelfths / 12 - 1;
        least += leastWidth(cell, end - edges.last(), line, narrowestText);
        edges += end;
    }
    Q_ASSERT_X(twelfths == 12, "EscPos::row", "Total columns width must be equal to 12");

    // Room is taken on the left, where the text is; what is not there, on the right.
    const qsizetype last = cells.size() - 1;
    for (qsizetype i = last; i > 0; --i)
        edges[i] = std::min(edges[i], edges[i + 1] - least[i]);
    for (qsizetype i = 0; i < last; ++i)
        edges[i + 1] = std::max(edges[i + 1], edges[i] + least[i]);
    if (edges[last + 1] - edges[last] < least[last]) return {};

    QList<Column> columns;
    for (qsizetype i = 0; i <= last; ++i)
        columns += Column{edges[i], edges[i + 1] - gap - edges[i]};
    return columns;
}
