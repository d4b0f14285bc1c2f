/*
 * Places the media folder inside the current data folder and creates it on request.
 */
#include "core/storage/device_storage.h"
#include "core/storage/data_folder.h"
#include <QDir>

void DeviceStorage::init()
{
    QDir().mkpath(mediaDirPath());
}

QString DeviceStorage::mediaDirPath()
{
    return DataFolder::path() + QStringLiteral("/Media");
}
