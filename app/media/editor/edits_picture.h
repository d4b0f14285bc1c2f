#pragma once
#include "media/editor/picture_edits.h"
#include <QPointer>
#include <QQuickPaintedItem>

// Shows strokes and labels over the canvas.
class EditsPicture : public QQuickPaintedItem {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(PictureEdits *edits READ edits WRITE setEdits NOTIFY editsChanged)
    Q_PROPERTY(int fineness MEMBER m_fineness NOTIFY finenessChanged) // pixels for one unit of the canvas
public:
    explicit EditsPicture(QQuickItem *parent = nullptr);

    PictureEdits *edits() const { return m_edits; }
    void setEdits(PictureEdits *edits);
    void paint(QPainter *painter) override;

Q_SIGNALS:
    void editsChanged();
    void finenessChanged();

private:
    QPointer<PictureEdits> m_edits;
    int m_fineness = 1;
};
