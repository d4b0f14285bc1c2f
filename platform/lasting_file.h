#pragma once
#include "platform/platform_export.h"
#include <QString>

// Writes a file, for its owner alone, that a power cut in the next moment can't take away: when this returns,
// it lies on the disk itself and not in the system's memory. False: the disk doesn't take it.
PLATFORM_EXPORT bool writeLastingFile(const QString &path, const QByteArray &content);
