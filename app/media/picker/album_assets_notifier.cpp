#include "media/picker/album_assets_notifier.h"
#include "media/library/gallery_thumb_cache.h"
#include <QCoroFuture>
#include <QPointer>
#include <QTimer>

using namespace std::chrono_literals;

static constexpr int firstPage = 80;
static constexpr int laterPage = 120;
static constexpr int prefetchWorkers = 4;

void AlbumAssetsNotifier::loadAssets(const MediaAlbum &album, GalleryType::Value galleryType)
{
    ++m_token;
    m_album = album;
    m_videosOnly = galleryType == GalleryType::ForReels;
    m_offset = 0;
    m_isLoading = m_hasMore = true;
    m_loadingMore = m_hasFailed = false;
    m_assets.clear();
    Q_EMIT changed();
    fetchNext(firstPage);
}

void AlbumAssetsNotifier::loadMore()
{
    if (m_isLoading || m_loadingMore || !m_hasMore) return;
    m_loadingMore = true;
    fetchNext(laterPage);
}

// Reads on until there is something to show, or the album ends.
QCoro::Task<void> AlbumAssetsNotifier::fetchNext(int count)
{
    const QPointer self = this;
    const int token = m_token;
    QList<AssetWrapper> batch;
    for (; batch.isEmpty() && m_hasMore; count = laterPage) {
        const auto page = co_await mediaLibrary()->assets(m_album, m_offset, m_offset + count);
        if (!self || token != m_token) co_return;
        if (!page) { // a later page is tried again with the next scroll
            m_hasFailed = m_isLoading;
            m_hasMore = !m_hasFailed;
            break;
        }
        m_offset += int(page->size());
        m_hasMore = page->size() == count;
        for (const MediaAsset &asset : *page)
            if (!m_videosOnly || asset.isVideo()) batch.append({asset.id, asset});
    }
    publish(batch);
}

void AlbumAssetsNotifier::publish(const QList<AssetWrapper> &batch)
{
    m_assets.append(batch);
    const bool isFirst = std::exchange(m_isLoading, false);
    m_loadingMore = false;
    Q_EMIT changed();
    if (batch.isEmpty()) return;
    prefetchThumbs(batch);
    if (isFirst) Q_EMIT firstBatchCame();
}

// After a pause, in which the cells in sight ask for theirs.
void AlbumAssetsNotifier::prefetchThumbs(const QList<AssetWrapper> &page)
{
    QTimer::singleShot(120ms, this, [this, page, token = m_token] {
        if (token != m_token) return;
        const auto waiting = std::make_shared<QList<AssetWrapper>>(page);
        for (int worker = 0; worker < prefetchWorkers; ++worker)
            prefetchInTurn(waiting);
    });
}

QCoro::Task<void> AlbumAssetsNotifier::prefetchInTurn(std::shared_ptr<QList<AssetWrapper>> waiting)
{
    const QPointer self = this;
    const int token = m_token;
    while (!waiting->isEmpty()) {
        const MediaAsset asset = waiting->takeFirst().asset;
        const QString key = GalleryThumbCache::key(asset, GalleryThumbCache::gridSize);
        if (!GalleryThumbCache::get(key).isEmpty()) continue;
        const QByteArray jpeg = co_await mediaLibrary()->thumbnail(asset, GalleryThumbCache::gridSize);
        if (!self || token != m_token) co_return;
        GalleryThumbCache::put(key, jpeg);
    }
}
