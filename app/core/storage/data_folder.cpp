#include "core/storage/data_folder.h"
#include <QDir>
#include <QStandardPaths>

static QString &chosen()
{
    static QString folder;
    return folder;
}

QString DataFolder::path()
{
    const QString folder =
        isDefault() ? QStandardPaths::writableLocation(QStandardPaths::AppDataLocation) : chosen();
    QDir().mkpath(folder);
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
    chosen() = path.isEmpty() ? path : QDir(path).absolutePath();
}
