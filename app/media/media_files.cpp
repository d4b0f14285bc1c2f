#include "media/media_files.h"
#include "media/chat_files.h"
#include <QCoroFuture>
#include <QFileInfo>
#include <QImageReader>
#include <QSaveFile>
#include <QtConcurrentRun>

using namespace Qt::StringLiterals;

// What was there under this name stays until the new file is complete.
static bool saveImageInLocalDevice(const QString &path, const QString &target)
{
    QFile file(path);
    QSaveFile copy(target);
    if (!file.open(QIODevice::ReadOnly) || !copy.open(QIODevice::WriteOnly)) return false;
    while (!file.atEnd()) {
        const QByteArray piece = file.read(1 << 20);
        if (piece.isEmpty() || copy.write(piece) != piece.size()) return false;
    }
    return copy.commit();
}

static bool compressImage(const QString &path, const QString &target)
{
    QImageReader reader(path);
    const QByteArray format = reader.format();
    reader.setAutoTransform(true);
    QImage picture = reader.read();
    if (picture.isNull()) return false;
    if (std::max(picture.width(), picture.height()) > 1920)
        picture = picture.scaled(1920, 1920, Qt::KeepAspectRatio, Qt::SmoothTransformation);

    QSaveFile copy(target);
    return copy.open(QIODevice::WriteOnly) && picture.save(&copy, format.constData(), 85) && copy.commit();
}

QCoro::Task<QString> MediaFiles::sendMediaToUsers(QString folder, QString file, Kind kind)
{
    const QFileInfo source(file);
    const QString name = kind == Kind::file ? source.fileName() : utils::createFileName(source.suffix());
    const QString target = utils::checkAndCreateDirectory(folder).filePath(name.trimmed());
    const bool isSaved = co_await QtConcurrent::run([=] {
        return (kind == Kind::image && compressImage(file, target)) || saveImageInLocalDevice(file, target);
    });
    co_return isSaved ? target : QString();
}
