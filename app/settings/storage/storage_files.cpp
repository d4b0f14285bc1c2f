/*
 * Collects the regular files below a folder, then adds up their sizes or deletes them one by one.
 * Both rest on list(), which does not follow links and says whether it could see everything.
 */
#include "settings/storage/storage_files.h"
#include <QDir>

namespace fs = std::filesystem;

qint64 StorageFiles::folderSize(const QString &folder) const
{
    std::vector<Path> files;
    if (!list(QDir(folder).filesystemPath(), files)) return 0;
    qint64 bytes = 0;
    for (const Path &file : files) {
        std::error_code error;
        // A file whose size cannot be read, such as one gone since the listing, adds nothing.
        if (const auto size = fs::file_size(file, error); !error) bytes += qint64(size);
    }
    return bytes;
}

StorageFiles::Remains StorageFiles::deleteContents(const QStringList &folders) const
{
    Remains remains;
    for (const QString &folder : folders) {
        std::vector<Path> files;
        if (!list(QDir(folder).filesystemPath(), files)) remains.mayBeMore = true;
        for (const Path &file : files)
            if (!remove(file)) ++remains.files;
    }
    return remains;
}

bool StorageFiles::list(const Path &folder, std::vector<Path> &files) const
{
    std::error_code error;
    const fs::file_status status = fs::symlink_status(folder, error);
    // A missing folder is complete, with no files in it; one whose status cannot be read is not.
    if (!fs::is_directory(status)) return fs::status_known(status);

    bool isComplete = true;
    for (fs::directory_iterator entry(folder, error); !error && entry != end(entry); entry.increment(error)) {
        std::error_code unknownKind; // which list() meets again, and tells
        if (fs::is_regular_file(entry->symlink_status(unknownKind)))
            files.push_back(entry->path());
        else if (!list(entry->path(), files))
            isComplete = false;
    }
    return isComplete && !error;
}

bool StorageFiles::remove(const Path &file) const
{
    std::error_code error;
    // A file that has already gone sets no error, so it counts as removed.
    fs::remove(file, error);
    return !error;
}
