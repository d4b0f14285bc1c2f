#include "media/media_files.h"
#include "components/files/new_files.h"
#include "components/pictures/received_picture.h"
#include "core/storage/copy_file.h"
#include "media/chat_files.h"
#include <QCoroFuture>
#include <QFileInfo>
#include <QImageReader>
#include <QtConcurrentRun>

using namespace Qt::StringLiterals;

static bool compressImage(const QString &path, const QString &target)
{
    QImageReader reader;
    if (!openReceived(reader, path)) return false;
    const QByteArray format = reader.format();
    reader.setAutoTransform(true);
    QImage picture = reader.read();
    if (picture.isNull()) return false;
    if (std::max(picture.width(), picture.height()) > 1920)
        picture = picture.scaled(1920, 1920, Qt::KeepAspectRatio, Qt::SmoothTransformation);
    return NewFiles::writePicture(picture, target, format.constData(), 85);
}

static bool saveImageInLocalDevice(const QString &path, const QString &target, MediaFiles::Kind kind)
{
    return (kind == MediaFiles::Kind::image && compressImage(path, target)) || copyFile(path, target);
}

static QString reserveNewFile(const QDir &folder, const QString &extension)
{
    const QDateTime now = QDateTime::currentDateTime();
    return NewFiles::reserve([&](int attempt) {
        return folder.filePath(utils::createFileName(extension, now.addMSecs(attempt)).trimmed());
    });
}

QCoro::Task<QString> MediaFiles::sendMediaToUsers(QString folder, QString file, Kind kind)
{
    const QFileInfo source(file);
    const QDir place = utils::checkAndCreateDirectory(folder);
    const bool keepsName = kind == Kind::file;
    const QString target =
        keepsName ? place.filePath(source.fileName().trimmed()) : reserveNewFile(place, source.suffix());
    if (target.isEmpty()) co_return {};

    const bool isSaved = co_await QtConcurrent::run(saveImageInLocalDevice, file, target, kind);
    if (!isSaved && !keepsName) QFile::remove(target);
    co_return isSaved ? target : QString();
}
