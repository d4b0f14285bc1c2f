#pragma once
#include <QColor>
#include <QMarginsF>
#include <QString>

// What a page is made of. Lengths are in points.
namespace pages {
struct Text {
    QString text;
    double size = 10;
    bool bold = false;
    bool underlined = false;
    QRgb color = 0x000000;
    QMarginsF padding = {};
};

struct Column {
    double flex = 0;  // its share of the width that the others leave
    double width = 0; // without a share
    Qt::Alignment align = Qt::AlignLeft;
    bool holdsFigures = false; // it takes room from the others rather than break one
};

struct Stroke {
    double width = 0; // 0: none
    QRgb color = 0x000000;
};

struct Row {
    QList<Text> cells; // the last ones may be missing
    std::optional<QRgb> shade = {};
    std::optional<Stroke> above = {}; // in place of the grid's
    bool mayBeginPage = false;
};

// Texts in rows and columns. A paragraph is a grid of one cell.
struct Grid {
    QList<Column> columns;
    QList<Row> rows = {};
    bool hasHeading = false; // the first row stands again on each further page
    Stroke outer = {};       // above and below
    Stroke inner = {};       // between the rows
    Stroke upright = {};     // beside each column
};
} // namespace pages
