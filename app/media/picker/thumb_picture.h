#pragma once
#include "components/pictures/live_picture.h"
#include "media/library/gallery_thumb_cache.h"
#include <QFutureWatcher>

// An asset's thumbnail: at once if it is held, else as soon as it is made.
class ThumbPicture : public LivePicture {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(MediaAsset asset MEMBER m_asset NOTIFY wishChanged)
    Q_PROPERTY(int pixels MEMBER m_pixels NOTIFY wishChanged)
    Q_PROPERTY(bool isShown READ isShown NOTIFY stateChanged)
    Q_PROPERTY(bool isBroken READ isBroken NOTIFY stateChanged)
public:
    explicit ThumbPicture(QQuickItem *parent = nullptr);
    ~ThumbPicture() override;

    bool isShown() const { return !picture().isNull(); }
    bool isBroken() const { return m_isBroken; }

Q_SIGNALS:
    void wishChanged();
    void stateChanged();

private:
    void componentComplete() override;
    void resolve();
    void show(const QByteArray &jpeg, bool isBroken);

    MediaAsset m_asset;
    int m_pixels = GalleryThumbCache::gridSize;
    bool m_isBroken = false;
    QFutureWatcher<QByteArray> m_making;
};
