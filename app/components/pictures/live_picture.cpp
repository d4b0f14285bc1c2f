#include "components/pictures/live_picture.h"
#include <QQuickWindow>
#include <QSGImageNode>

LivePicture::LivePicture(QQuickItem *parent) : QQuickItem(parent)
{
    setFlag(ItemHasContents);
    connect(this, &LivePicture::layoutChanged, this, &QQuickItem::update);
    connect(this, &QQuickItem::smoothChanged, this, &QQuickItem::update);
}

void LivePicture::setPicture(const QImage &picture)
{
    // Pictures with fewer bits, as QR codes come, are not drawn everywhere.
    m_picture =
        picture.depth() == 32 ? picture : picture.convertToFormat(QImage::Format_ARGB32_Premultiplied);
    update();
}

QPointF LivePicture::placeInPicture(QPointF point) const
{
    const QSizeF shown = QSizeF(m_picture.size())
                             .scaled(size(), m_cover ? Qt::KeepAspectRatioByExpanding : Qt::KeepAspectRatio);
    const QPointF offset = point - boundingRect().center();
    return {0.5 + (m_mirrored ? -1 : 1) * offset.x() / shown.width(), 0.5 + offset.y() / shown.height()};
}

QSGNode *LivePicture::updatePaintNode(QSGNode *before, UpdatePaintNodeData *)
{
    auto *node = static_cast<QSGImageNode *>(before);
    if (m_picture.isNull() || width() <= 0 || height() <= 0) {
        delete node;
        return nullptr;
    }
    if (!node) node = window()->createImageNode();
    node->setOwnsTexture(true);
    node->setTexture(window()->createTextureFromImage(m_picture));
    node->setFiltering(smooth() ? QSGTexture::Linear : QSGTexture::Nearest);
    node->setTextureCoordinatesTransform(m_mirrored ? QSGImageNode::MirrorHorizontally
                                                    : QSGImageNode::NoTransform);

    const QSizeF whole = m_picture.size();
    QRectF seen({}, m_cover ? size().scaled(whole, Qt::KeepAspectRatio) : whole);
    seen.moveCenter(QRectF(m_picture.rect()).center());
    QRectF place({}, m_cover ? size() : whole.scaled(size(), Qt::KeepAspectRatio));
    place.moveCenter(boundingRect().center());
    node->setSourceRect(seen);
    node->setRect(place);
    return node;
}
