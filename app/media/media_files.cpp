#include "media/media_files.h"
#include "core/copy_file.h"
#include "media/chat_files.h"
#include <QBuffer>
#include <QCoroFuture>
#include <QFileInfo>
#include <QImageReader>
#include <QSaveFile>
#include <QtConcurrentRun>

using namespace Qt::StringLiterals;

static bool compressImage(const QString &path, const QString &target)
{
    QImageReader reader(path);
    const QByteArray format = reader.format();
    reader.setAutoTransform(true);
    QImage picture = reader.read();
    if (picture.isNull()) return false;
    if (std::max(picture.width(), picture.height()) > 1920)
        picture = picture.scaled(1920, 1920, Qt::KeepAspectRatio, Qt::SmoothTransformation);

    QBuffer encoded; // the JPEG writer overlooks a full disk
    if (!picture.save(&encoded, format.constData(), 85)) return false;
    QSaveFile copy(target);
    return copy.open(QIODevice::WriteOnly | QIODevice::Unbuffered) &&
           copy.write(encoded.data()) == encoded.size() && copy.commit();
}

static bool saveImageInLocalDevice(const QString &path, const QString &target, MediaFiles::Kind kind)
{
    return (kind == MediaFiles::Kind::image && compressImage(path, target)) || copyFile(path, target);
}

// Makes an empty file, so that nobody else gets its name. Empty: nothing can be written there.
static QString reserveNewFile(const QDir &folder, const QString &extension)
{
    for (QDateTime time = QDateTime::currentDateTime();; time = time.addMSecs(1)) {
        QFile file(folder.filePath(utils::createFileName(extension, time).trimmed()));
        if (file.open(QIODevice::NewOnly)) return file.fileName();
        if (!file.exists()) return {};
    }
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
