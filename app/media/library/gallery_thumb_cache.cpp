#include "media/library/gallery_thumb_cache.h"
#include <QCache>

static QCache<QString, QByteArray> &cache()
{
    static QCache<QString, QByteArray> cache(600);
    return cache;
}

QString GalleryThumbCache::key(const MediaAsset &asset, int size)
{
    return asset.id + u'@' + QString::number(size);
}

QByteArray GalleryThumbCache::get(const QString &key)
{
    const QByteArray *jpeg = cache().object(key);
    return jpeg ? *jpeg : QByteArray();
}

void GalleryThumbCache::put(const QString &key, const QByteArray &jpeg)
{
    if (jpeg.isEmpty()) return;
    if (QByteArray *held = cache().object(key)) // insert() would make room for it first
        *held = jpeg;
    else
        cache().insert(key, new QByteArray(jpeg));
}
