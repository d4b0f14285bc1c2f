#pragma once
#include <QImage>
#include <functional>

// Files that take nobody's place. All of it may be called from any thread.
namespace NewFiles {
// A path that was never given before, in a folder that goes with this run. No file is made. Empty: there is
// no such folder.
QString temporary(const QString &stem, const QString &extension);

// Makes an empty file at the first path that is free, so that nobody else gets it. Empty: nothing can be
// written there.
QString reserve(const std::function<QString(int attempt)> &pathFor, QString *error = nullptr);

// Whole, or not at all.
bool writePicture(const QImage &picture, const QString &path, const char *format, int quality);
} // namespace NewFiles
