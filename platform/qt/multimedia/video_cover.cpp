#include "platform/qt/multimedia/video_cover.h"

#ifdef QUORVAN_AVFORMAT
#include <QBuffer>
#include <QFile>
#include <QImageReader>
#include <span>
extern "C" {
#include <libavformat/avformat.h>
}

static bool isDrawing(const AVPacket &picture)
{
    QByteArray data(reinterpret_cast<const char *>(picture.data), picture.size);
    QBuffer buffer(&data);
    return buffer.open(QIODevice::ReadOnly) && QImageReader::imageFormat(&buffer).startsWith("svg");
}

bool hasDrawingAsCover(const QString &video)
{
    AVFormatContext *content = nullptr;
    if (avformat_open_input(&content, QFile::encodeName(video).constData(), nullptr, nullptr) < 0)
        return false;
    avformat_find_stream_info(content, nullptr); // Qt looks for covers behind this, too
    const std::span streams(content->streams, content->nb_streams);
    const bool found =
        std::ranges::any_of(streams, [](const AVStream *stream) { return isDrawing(stream->attached_pic); });
    avformat_close_input(&content);
    return found;
}
#else
bool hasDrawingAsCover(const QString &)
{
    return false;
}
#endif
