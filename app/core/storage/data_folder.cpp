/*
 * Answers where files belong from one static string; while it is empty, the system's locations
 * apply. path() also creates the folder and narrows its permissions before handing it out.
 */
#include "core/storage/data_folder.h"
#include <QDir>
#include <QStandardPaths>

static QString &chosen()
{
    static QString folder;
    return folder;
}

// It names phone numbers and rights, so other users of the computer are kept out.
static void prepare(const QString &folder)
{
    // Remembers only the last folder; one deleted during the run is made again.
    static QString prepared;
    if (prepared == folder && QFile::exists(folder)) return;
    QDir().mkpath(folder);
    QFile::setPermissions(folder, QFile::ReadOwner | QFile::WriteOwner | QFile::ExeOwner);
    prepared = folder;
}

QString DataFolder::path()
{
    const QString folder =
        isDefault() ? QStandardPaths::writableLocation(QStandardPaths::AppDataLocation) : chosen();
    prepare(folder);
    return folder;
}

bool DataFolder::isDefault()
{
    return chosen().isEmpty();
}

QString DataFolder::documents()
{
    return isDefault() ? QStandardPaths::writableLocation(QStandardPaths::DocumentsLocation)
                       : path() + QStringLiteral("/Documents");
}

void DataFolder::use(const QString &path)
{
    // Absolute, so a later change of working directory doesn't matter. Empty stays empty, since
    // absolutePath() would turn it into the current directory.
    chosen() = path.isEmpty() ? path : QDir(path).absolutePath();
}
