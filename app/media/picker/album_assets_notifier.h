#pragma once
#include "core/lists/row_list.h"
#include "media/library/media_library.h"
#include "media/media_item.h"

struct AssetWrapper {
    Q_GADGET
    Q_PROPERTY(MediaAsset asset MEMBER asset CONSTANT)
public:
    QString id;
    MediaAsset asset;

    bool operator==(const AssetWrapper &) const = default;
};
using AssetRows = RowList<AssetWrapper, &AssetWrapper::id>;

// The assets of one album, page by page. The newest load wins.
class AlbumAssetsNotifier : public QObject {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(RowListModel *assets READ assets CONSTANT)
    Q_PROPERTY(bool isLoading READ isLoading NOTIFY changed) // the first batch has not come yet
    Q_PROPERTY(bool hasMore READ hasMore NOTIFY changed)
    Q_PROPERTY(bool hasFailed READ hasFailed NOTIFY changed) // the first batch could not be read
public:
    using QObject::QObject;

    Q_INVOKABLE void loadAssets(const MediaAlbum &album, GalleryType::Value galleryType);
    Q_INVOKABLE void loadMore();

    AssetRows *assets() { return &m_assets; }
    bool isLoading() const { return m_isLoading; }
    bool hasMore() const { return m_hasMore; }
    bool hasFailed() const { return m_hasFailed; }

Q_SIGNALS:
    void changed();
    void firstBatchCame();

private:
    QCoro::Task<void> fetchNext(int count);
    void publish(const QList<AssetWrapper> &batch);
    void prefetchThumbs(const QList<AssetWrapper> &page);
    QCoro::Task<void> prefetchInTurn(std::shared_ptr<QList<AssetWrapper>> waiting);

    AssetRows m_assets{this};
    MediaAlbum m_album;
    bool m_videosOnly = false;
    int m_token = 0;
    int m_offset = 0; // in the album, of which some assets may be left out
    bool m_isLoading = true;
    bool m_loadingMore = false;
    bool m_hasMore = true;
    bool m_hasFailed = false;
};
