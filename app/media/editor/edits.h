#pragma once
#include <QColor>
#include <QFont>
#include <QPolygonF>

// What the user has put on a picture. All of it is measured on the canvas, which is the whole picture at the
// size at which it is shown.

struct Stroke {
    QColor color;
    qreal width = 0;
    QPolygonF points; // never empty
};

enum class TextFontStyle { normal, bold, serif, mono };

struct TextItem {
    QString text;
    QColor color = Qt::white; // of the text, or of its background
    TextFontStyle fontStyle = TextFontStyle::normal;
    qreal fontSize = 28;
    QPointF position; // top left
    bool hasBackground = false;
    qreal scale = 1;

    static QColor contrastOf(const QColor &color);
    QColor textColor() const { return hasBackground ? contrastOf(color) : color; }
    QFont font(int pixelSize) const;
};

struct Edits {
    QList<Stroke> strokes;
    QList<TextItem> texts;
    QSizeF canvasSize; // empty: the picture has not been shown

    bool hasEdits() const { return !strokes.isEmpty() || !texts.isEmpty(); }
};
