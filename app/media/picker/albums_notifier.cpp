#include "media/picker/albums_notifier.h"
#include <QGuiApplication>
#include <QPointer>

AlbumsNotifier::AlbumsNotifier(QObject *parent) : QObject(parent)
{
    connect(qGuiApp, &QGuiApplication::applicationStateChanged, this, [this](Qt::ApplicationState state) {
        if (state == Qt::ApplicationActive) checkPermission();
    });
}

bool AlbumsNotifier::isDenied() const
{
    return m_access == MediaAccessState::denied || m_access == MediaAccessState::restricted;
}

QCoro::Task<void> AlbumsNotifier::checkPermission()
{
    const QPointer self = this;
    const MediaAccessState access = co_await mediaLibrary()->requestAccess();
    if (!self || std::exchange(m_access, access) == access) co_return;
    Q_EMIT changed();
    if (!isDenied()) co_await loadAlbums();
}

static QCoro::Task<QList<AlbumWrapper>> thoseWithAssets(QList<MediaAlbum> albums)
{
    QList<AlbumWrapper> rows;
    for (const MediaAlbum &album : std::as_const(albums)) {
        const std::optional<QList<MediaAsset>> first = co_await mediaLibrary()->assets(album, 0, 1);
        if (!first || first->isEmpty()) continue;
        const int count = co_await mediaLibrary()->assetCount(album);
        rows.append({album.id, album, count, first->first()});
    }
    co_return rows;
}

QCoro::Task<void> AlbumsNotifier::loadAlbums()
{
    const QPointer self = this;
    const int token = ++m_token;
    m_isLoading = true;
    m_albums.clear();
    Q_EMIT changed();

    const auto albums = co_await mediaLibrary()->albums(galleryType == GalleryType::ForReels);
    const QList<AlbumWrapper> rows = co_await thoseWithAssets(albums.value_or(QList<MediaAlbum>()));
    if (!self || token != m_token) co_return;

    m_albums.replaceRows(rows);
    m_isLoading = false;
    m_hasFailed = !albums;
    Q_EMIT changed();
    if (rows.isEmpty()) co_return;
    const auto all = std::ranges::find_if(rows, [](const AlbumWrapper &row) { return row.album.isAllMedia; });
    Q_EMIT listed(all == rows.end() ? rows.first().album : all->album);
}
