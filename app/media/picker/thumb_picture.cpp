#include "media/picker/thumb_picture.h"

ThumbPicture::ThumbPicture(QQuickItem *parent) : LivePicture(parent)
{
    connect(this, &ThumbPicture::wishChanged, this, &ThumbPicture::resolve);
    connect(&m_making, &QFutureWatcherBase::finished, this, [this] {
        if (m_making.isCanceled()) return;
        const QByteArray jpeg = m_making.result();
        GalleryThumbCache::put(GalleryThumbCache::key(m_asset, m_pixels), jpeg);
        show(jpeg, jpeg.isEmpty());
    });
}

// What was scrolled past must not keep those waiting that are in sight.
ThumbPicture::~ThumbPicture()
{
    m_making.cancel();
}

void ThumbPicture::componentComplete()
{
    LivePicture::componentComplete();
    resolve();
}

void ThumbPicture::resolve()
{
    if (!isComponentComplete()) return;
    m_making.cancel();
    const QByteArray held = GalleryThumbCache::get(GalleryThumbCache::key(m_asset, m_pixels));
    show(held, false);
    if (held.isEmpty()) m_making.setFuture(mediaLibrary()->thumbnail(m_asset, m_pixels));
}

void ThumbPicture::show(const QByteArray &jpeg, bool isBroken)
{
    setPicture(jpeg.isEmpty() ? QImage() : QImage::fromData(jpeg, "JPEG"));
    m_isBroken = isBroken;
    Q_EMIT stateChanged();
}
