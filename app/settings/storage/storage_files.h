#pragma once
#include <QString>
#include <filesystem>
#include <vector>

// Measures and deletes the files below a folder, hidden ones too. No link is counted, entered or deleted, and
// the folders stay. It waits for the disk: call it in a worker thread.
class StorageFiles {
public:
    using Path = std::filesystem::path; // a name need not be a valid text
    struct Remains {
        int files = 0;
        bool mayBeMore = false; // a folder could not be listed
    };

    virtual ~StorageFiles() = default;

    qint64 folderSize(const QString &folder) const; // 0 unless it can be listed completely
    Remains deleteContents(const QStringList &folders) const;

protected:
    // Adds the files at any depth. False: some may be missing.
    virtual bool list(const Path &folder, std::vector<Path> &files) const;
    virtual bool remove(const Path &file) const; // true: it is gone
};
