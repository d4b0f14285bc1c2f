/*
 * Repaints the edits whenever they, the item's size or the fineness change; a growing stroke
 * repaints only the area it reports.
 */
#include "media/editor/edits_picture.h"
#include "media/editor/edit_painter.h"

EditsPicture::EditsPicture(QQuickItem *parent) : QQuickPaintedItem(parent)
{
    // At a fineness of 2, an item of 300 by 200 gets a texture of 600 by 400. Painting still uses
    // the item's coordinates, so strokes and labels keep their places and only gain detail.
    const auto fitTexture = [this] {
        setTextureSize(size().toSize() * m_fineness);
        update();
    };
    connect(this, &QQuickItem::widthChanged, this, fitTexture);
    connect(this, &QQuickItem::heightChanged, this, fitTexture);
    connect(this, &EditsPicture::finenessChanged, this, fitTexture);
}

void EditsPicture::setEdits(PictureEdits *edits)
{
    // Otherwise the former edits would go on causing repaints of a picture that no longer shows
    // them.
    if (m_edits) m_edits->disconnect(this);
    m_edits = edits;
    if (edits) {
        connect(edits, &PictureEdits::changed, this, [this] { update(); });
        connect(edits, &PictureEdits::strokeGrew, this,
                [this](const QRectF &area) { update(area.toAlignedRect()); });
    }
    update();
    Q_EMIT editsChanged();
}

void EditsPicture::paint(QPainter *painter)
{
    if (m_edits) EditPainter::paint(*painter, m_edits->values(), EditPainter::Target::screen);
}
