/*
 * Stores each line of a table as a call to make later, and meanwhile notes the longest unbreakable
 * text of each column. Nothing reaches the printer before printOn, so a wide figure in the last
 * row widens the first row too.
 */
#include "paper/receipts/table.h"

static Cells cellsOf(const QStringList &figures)
{
    Cells cells;
    for (const QString &figure : figures)
        cells += Cell::figure(figure, 0);
    return cells;
}

void ReceiptTable::row(Cells cells)
{
    // A row may have fewer cells than the table has widths, but not more.
    for (qsizetype i = 0; i < cells.size(); ++i)
        m_unbroken[i] = std::max(m_unbroken[i], cells[i].unbroken);

    // Reads the widths through this when it runs, not when it is stored. It changes its own copy
    // of the cells.
    m_lines += [this, cells](EscPos &printer) mutable {
        for (qsizetype i = 0; i < cells.size(); ++i) {
            cells[i].width = m_widths[i];
            cells[i].unbroken = m_unbroken[i];
        }
        printer.row(cells);
    };
}

void ReceiptTable::figures(const QStringList &figures)
{
    row(cellsOf(figures));
}

void ReceiptTable::figures(const QString &label, const QStringList &figures)
{
    row(Cells{Cell{label}} + cellsOf(figures));
}

void ReceiptTable::text(const QString &text, TextStyle style)
{
    m_lines += [text, style](EscPos &printer) { printer.text(text, style); };
}

void ReceiptTable::rule()
{
    m_lines.append(&EscPos::rule);
}

void ReceiptTable::printOn(EscPos &printer) const
{
    for (const auto &line : m_lines)
        line(printer);
}
