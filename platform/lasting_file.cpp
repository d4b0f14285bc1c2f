/*
 * Writes the content straight to a file, then has the system flush it to the disk before success
 * is reported.
 */
#include "platform/lasting_file.h"
#include <QFile>
#include <QFileInfo>
#ifdef Q_OS_WIN
#include <io.h>
#include <windows.h>
#else
#include <fcntl.h>
#include <unistd.h>
#endif

#ifdef Q_OS_WIN
static bool sync(const QFile &file)
{
    return FlushFileBuffers(HANDLE(_get_osfhandle(file.handle())));
}
#else
// The file's name lies in its folder, which is written by itself.
static bool sync(const QFile &file)
{
    const int folder =
        open(QFile::encodeName(QFileInfo(file).absolutePath()).constData(), O_RDONLY | O_DIRECTORY);
    const bool isSynced = fsync(file.handle()) == 0 && folder >= 0 && fsync(folder) == 0;
    if (folder >= 0) close(folder);
    return isSynced;
}
#endif

bool writeLastingFile(const QString &path, const QByteArray &content)
{
    // Unbuffered, so that the bytes are already with the system when sync() flushes them through
    // the raw handle.
    QFile file(path);
    if (!file.open(QFile::WriteOnly | QFile::Unbuffered, QFile::ReadOwner | QFile::WriteOwner)) return false;
    if (file.write(content) == content.size()) return sync(file);
    // After a short write, as on a full disk, no truncated file stays behind.
    file.remove();
    return false;
}
