#include "media/library/media_library.h"
#include "media/library/folder_library.h"

using namespace Qt::StringLiterals;

MediaAsset::Kind MediaAsset::kindOf(const QString &fileName)
{
    static const QStringList pictures = u"jpg jpeg png webp gif bmp tif tiff"_s.split(u' ');
    static const QStringList videos = u"mp4 m4v mov mkv webm avi 3gp wmv"_s.split(u' ');
    const qsizetype dot = fileName.lastIndexOf(u'.');
    const QString suffix = dot < 0 ? QString() : fileName.sliced(dot + 1).toLower();
    return pictures.contains(suffix) ? Kind::image : videos.contains(suffix) ? Kind::video : Kind::other;
}

std::unique_ptr<MediaLibrary> &mediaLibrary()
{
    static std::unique_ptr<MediaLibrary> library =
        std::make_unique<FolderLibrary>(FolderLibrary::usersFolders());
    return library;
}
