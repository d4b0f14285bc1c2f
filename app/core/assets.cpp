/*
 * Finds assets from the program's own folder, whatever the working directory is.
 */
#include "core/assets.h"
#include <QCoreApplication>

QString Assets::path(const QString &name)
{
    return QCoreApplication::applicationDirPath() + QStringLiteral("/data/assets/") + name;
}
