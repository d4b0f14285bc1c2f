/*
 * Holds the shades, cells and rows that the blocks' tables share, so that they look alike.
 */
#pragma once
#include "core/formats/money.h"
#include "paper/pages/grid.h"

// What the blocks have in common.
namespace pages {
constexpr QRgb headingShade = 0xEEEEEE, sumShade = 0xF5F5F5, secondary = 0x757575;

using Money::rupees;

inline Column figureColumn(double flex, double width = 0)
{
    // The last value marks the column as figures: edgesOf then measures its cells and widens it at
    // the text's expense.
    return {flex, width, Qt::AlignRight, true};
}

inline Text billTableCell(const QString &text, bool bold = false)
{
    return {.text = text, .bold = bold, .padding = {6, 5, 6, 5}};
}

inline Row tableRow(const QStringList &texts, std::optional<QRgb> shade = {}, bool bold = false)
{
    Row row{{}, shade};
    for (const QString &text : texts)
        row.cells += billTableCell(text, bold);
    return row;
}
} // namespace pages
