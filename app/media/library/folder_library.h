#pragma once
#include "media/library/media_library.h"

// A media library for a desktop, which has none. Each folder that holds pictures or videos is an album, after
// one with all of them; the newest come first. An album stays as it was when it was listed, so that its pages
// fit together.
class FolderLibrary : public MediaLibrary {
public:
    explicit FolderLibrary(const QStringList &roots) : m_roots(roots) {}
    static QStringList usersFolders();

    QCoro::Task<MediaAccessState> requestAccess() override { co_return MediaAccessState::authorized; }
    void openSettings() override {} // there is nothing to grant

    QCoro::Task<std::optional<QList<MediaAlbum>>> albums(bool videosOnly) override;
    QCoro::Task<int> assetCount(MediaAlbum album) override;
    QCoro::Task<std::optional<QList<MediaAsset>>> assets(MediaAlbum album, int start, int end) override;

    QFuture<QByteArray> thumbnail(const MediaAsset &asset, int size) override;
    QString file(const MediaAsset &asset) override;

private:
    QStringList m_roots;
};
