#include "components/files/new_files.h"
#include <QBuffer>
#include <QDateTime>
#include <QMutex>
#include <QSaveFile>
#include <QTemporaryDir>

using namespace Qt::StringLiterals;

QString NewFiles::temporary(const QString &stem, const QString &extension)
{
    static const QTemporaryDir folder;
    static QMutex mutex;
    static qint64 time = 0;
    const QMutexLocker lock(&mutex);
    time = std::max(time + 1, QDateTime::currentMSecsSinceEpoch());
    return folder.filePath(u"%1_%2.%3"_s.arg(stem, QString::number(time), extension));
}

QString NewFiles::reserve(const std::function<QString(int)> &pathFor, QString *error)
{
    for (int attempt = 0;; ++attempt) {
        QFile file(pathFor(attempt));
        if (file.open(QIODevice::NewOnly)) return file.fileName();
        if (error) *error = file.errorString();
        if (!file.exists()) return {};
    }
}

bool NewFiles::writePicture(const QImage &picture, const QString &path, const char *format, int quality)
{
    QBuffer encoded; // the JPEG writer overlooks a full disk
    if (!picture.save(&encoded, format, quality)) return false;
    QSaveFile file(path);
    return file.open(QIODevice::WriteOnly | QIODevice::Unbuffered) &&
           file.write(encoded.data()) == encoded.size() && file.commit();
}
