#pragma once
#include <QString>

// What was there under the target's name stays until the new file is complete.
bool copyFile(const QString &source, const QString &target);
