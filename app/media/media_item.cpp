#include "media/media_item.h"

QVariant MediaItem::toVariant(const QList<MediaItem> &items)
{
    QVariantList list;
    for (const MediaItem &item : items)
        list.append(QVariant::fromValue(item));
    return list;
}

QList<MediaItem> MediaItem::listOf(const QVariant &items)
{
    QList<MediaItem> list;
    for (const QVariant &item : items.value<QVariantList>())
        list.append(item.value<MediaItem>());
    return list;
}
