#pragma once
#include "media/library/media_library.h"

// The 600 thumbnails that were used last, kept for the whole run.
class GalleryThumbCache {
public:
    static constexpr int gridSize = 250;

    static QString key(const MediaAsset &asset, int size);
    static QByteArray get(const QString &key); // empty: not held
    static void put(const QString &key, const QByteArray &jpeg);
};
