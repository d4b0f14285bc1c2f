#include "media/library/folder_library.h"
#include "core/translation_service.h"
#include "media/library/thumbnails.h"
#include <QCoroFuture>
#include <QDateTime>
#include <QDirIterator>
#include <QStandardPaths>
#include <QtConcurrentRun>

using namespace Qt::StringLiterals;

namespace {
struct FoundFile {
    qint64 changedAt;
    QString path;
    MediaAsset::Kind kind;

    QString folder() const { return path.first(path.lastIndexOf(u'/')); }
    // The time is part of the id, so that a changed file doesn't keep its old thumbnail.
    MediaAsset asset() const
    {
        return {QString::number(changedAt) + u':' + path, path.sliced(path.lastIndexOf(u'/') + 1), kind};
    }
};
} // namespace

// Hidden files and linked folders are left out.
static QList<FoundFile> newestFirst(const QStringList &roots, bool videosOnly)
{
    QList<FoundFile> found;
    for (const QString &root : roots) {
        for (QDirIterator files(root, QDir::Files, QDirIterator::Subdirectories); files.hasNext();) {
            const QFileInfo file = files.nextFileInfo();
            const MediaAsset::Kind kind = MediaAsset::kindOf(file.fileName());
            if (kind == MediaAsset::Kind::video || (kind == MediaAsset::Kind::image && !videosOnly))
                found.append({file.lastModified().toMSecsSinceEpoch(), file.filePath(), kind});
        }
    }
    std::ranges::sort(found, [](const FoundFile &one, const FoundFile &other) {
        return std::tie(other.changedAt, one.path) < std::tie(one.changedAt, other.path);
    });
    // One root may lie in another.
    const auto isSame = [](const FoundFile &one, const FoundFile &other) { return one.path == other.path; };
    found.erase(std::unique(found.begin(), found.end(), isSame), found.end());
    return found;
}

static bool isLocked(const QString &folder)
{
    return QDir(folder).exists() && !QDir(folder).isReadable();
}

static std::optional<QList<MediaAlbum>> albumsIn(const QStringList &roots, bool videosOnly,
                                                 const QString &nameOfAll)
{
    QList<MediaAsset> all;
    QStringList folders;
    QHash<QString, QList<MediaAsset>> byFolder;
    for (const FoundFile &file : newestFirst(roots, videosOnly)) {
        QList<MediaAsset> &assets = byFolder[file.folder()];
        if (assets.isEmpty()) folders.append(file.folder());
        all.append(file.asset());
        assets.append(all.last());
    }
    if (all.isEmpty() && std::ranges::any_of(roots, isLocked)) return std::nullopt;

    QList<MediaAlbum> albums{{u"all"_s, nameOfAll, true, QVariant::fromValue(all)}};
    for (const QString &folder : std::as_const(folders))
        albums.append({folder, QDir(folder).dirName(), false, QVariant::fromValue(byFolder.value(folder))});
    return albums;
}

QStringList FolderLibrary::usersFolders()
{
    QStringList folders{QDir::cleanPath(QStandardPaths::writableLocation(QStandardPaths::PicturesLocation)),
                        QDir::cleanPath(QStandardPaths::writableLocation(QStandardPaths::MoviesLocation))};
    folders.removeAll(QDir::homePath()); // what a desktop names when the user has no such folder
    folders.removeAll(QString());
    return folders;
}

QCoro::Task<std::optional<QList<MediaAlbum>>> FolderLibrary::albums(bool videosOnly)
{
    co_return co_await QtConcurrent::run(albumsIn, m_roots, videosOnly, qsTr("allmedia"));
}

QCoro::Task<int> FolderLibrary::assetCount(MediaAlbum album)
{
    co_return int(album.contents.value<QList<MediaAsset>>().size());
}

QCoro::Task<std::optional<QList<MediaAsset>>> FolderLibrary::assets(MediaAlbum album, int start, int end)
{
    co_return album.contents.value<QList<MediaAsset>>().mid(start, end - start);
}

QFuture<QByteArray> FolderLibrary::thumbnail(const MediaAsset &asset, int size)
{
    return thumbnails::make(asset.isVideo() ? MediaItem::video(file(asset)) : MediaItem::image(file(asset)),
                            size);
}

QString FolderLibrary::file(const MediaAsset &asset)
{
    return asset.id.section(u':', 1);
}
