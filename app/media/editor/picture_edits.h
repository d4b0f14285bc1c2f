#pragma once
#include "media/editor/edits.h"
#include <QObject>
#include <QtQml/qqmlregistration.h>

// The edits of one picture while the user works on them. A label is named by its place in the list.
class PictureEdits : public QObject {
    Q_OBJECT
    QML_ELEMENT
    QML_UNCREATABLE("Each entry has its edits.")
    Q_PROPERTY(bool hasEdits READ hasEdits NOTIFY changed)
    Q_PROPERTY(bool hasStrokes READ hasStrokes NOTIFY changed)
    Q_PROPERTY(int labelCount READ labelCount NOTIFY changed)
    Q_PROPERTY(QVariantList labelPlaces READ labelPlaces NOTIFY changed) // a rectangle for each
public:
    using QObject::QObject;

    const Edits &values() const { return m_edits; }
    bool hasEdits() const { return m_edits.hasEdits(); }
    bool hasStrokes() const { return !m_edits.strokes.isEmpty(); }
    int labelCount() const { return int(m_edits.texts.size()); }
    QVariantList labelPlaces() const;

    Q_INVOKABLE void setCanvasSize(QSizeF size); // an empty one is no layout, and changes nothing
    void resetImageCache();                      // for another picture: only the labels stay

    Q_INVOKABLE void panStart(QPointF point, const QColor &color, qreal width);
    Q_INVOKABLE void panUpdate(QPointF point);
    Q_INVOKABLE void undoStroke();

    void addText(TextItem label); // gives it its place
    void replaceText(int index, const TextItem &label);
    Q_INVOKABLE void moveText(int index, qreal x, qreal y);
    Q_INVOKABLE void pinchText(int index, qreal factor); // one step of a pinch that has come so far
    Q_INVOKABLE void deleteText(int index);

Q_SIGNALS:
    void changed();
    void strokeGrew(const QRectF &area); // in place of changed()

private:
    bool isLabel(int index) const { return index >= 0 && index < labelCount(); }
    void settle();

    Edits m_edits;
};
