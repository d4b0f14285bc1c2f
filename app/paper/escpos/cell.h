#pragma once
#include <QList>
#include <QString>

enum class Align { Left, Centre, Right };

struct TextStyle {
    Align align = Align::Left;
    bool bold = false;
};

// One column of a row. A text that is too long for it goes on in the next row.
struct Cell {
    QString text;
    int width = 12; // in twelfths of the line
    TextStyle style = {};
    int unbroken = 0; // so many characters stay in one row; the column takes the room from its neighbours

    static Cell figure(const QString &text, int width, bool bold = false)
    {
        return {text, width, {Align::Right, bold}, int(text.size())};
    }
};

using Cells = QList<Cell>;
