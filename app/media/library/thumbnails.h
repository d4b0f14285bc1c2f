#pragma once
#include "media/media_item.h"
#include <QFuture>

namespace thumbnails {
// A square JPEG of a picture, or of a video's first frame, made in a worker thread. Empty: the file is no
// picture. A video that FFmpeg can't read, or all of them where it is missing, gets a neutral one.
// Cancelling saves the work, if that has not begun.
QFuture<QByteArray> make(const MediaItem &item, int size);
} // namespace thumbnails
