#pragma once
#include "media/picker/thumb_picture.h"
#include <QQuickWindow>

// The thumbnails that lie within the window.
inline QList<ThumbPicture *> thumbsInSight(QQuickItem *item)
{
    if (!item->isVisible()) return {};
    QList<ThumbPicture *> thumbs;
    auto *thumb = qobject_cast<ThumbPicture *>(item);
    if (thumb && thumb->mapRectToScene(thumb->boundingRect()).intersects(QRectF({}, item->window()->size())))
        thumbs.append(thumb);
    for (QQuickItem *child : item->childItems())
        thumbs += thumbsInSight(child);
    return thumbs;
}

inline bool isGridFull(const QQuickWindow &window)
{
    const QList<ThumbPicture *> thumbs = thumbsInSight(window.contentItem());
    return !thumbs.isEmpty() && std::ranges::all_of(thumbs, [](ThumbPicture *thumb) {
        return thumb->isShown() || thumb->isBroken();
    });
}
