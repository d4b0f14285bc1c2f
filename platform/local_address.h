#pragma once
#include "platform/platform_export.h"
#include <QString>

// The address that QLocalServer takes for a name, out of other users' reach.
PLATFORM_EXPORT QString localAddress(const QString &name);
