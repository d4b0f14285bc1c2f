#include "media/export/flatten.h"
#include "components/files/new_files.h"
#include "components/pictures/picture_provider.h"
#include "components/pictures/received_picture.h"
#include "core/translation_service.h"
#include "dialogs/messages.h"
#include "media/editor/edit_painter.h"
#include "media/ffmpeg.h"
#include <QFileInfo>
#include <QImageReader>
#include <QPainter>
#include <QtConcurrentRun>

using namespace Qt::StringLiterals;

static constexpr double Widest = 1600;
static constexpr int QuickPng = 80; // hardly packed: it is only read once

// Upright, as the viewer reads it.
static QImage readForOutput(const QString &path)
{
    QImageReader reader;
    if (!openReceived(reader, path)) return {};
    const bool isTurned = reader.transformation() & QImageIOHandler::TransformationRotate90;
    const QSize whole = isTurned ? reader.size().transposed() : reader.size();
    QFile file(path);
    if (whole.isEmpty() || !file.open(QIODevice::ReadOnly)) return {};
    const QSize size = (whole * std::min(1.0, Widest / whole.width())).expandedTo({1, 1});
    return PictureWish{QUrl::fromLocalFile(path)}.make(&file, size);
}

static QString pngToJpg(const FFmpeg &ffmpeg, const QString &png)
{
    const QString jpg = NewFiles::temporary(u"edited"_s, u"jpg"_s);
    if (!ffmpeg.make(jpg, {u"-i"_s, FFmpeg::path(png), u"-q:v"_s, u"3"_s})) {
        qInfo("Flatten PNG→JPG conversion failed, sending PNG");
        return png;
    }
    QFile::remove(png);
    return jpg;
}

static QString render(const FFmpeg &ffmpeg, const QString &file, const Edits &edits)
{
    const auto failure = [](const char *reason) {
        qInfo("Flatten %s", reason);
        return QString();
    };
    if (!edits.hasEdits()) return {};
    if (edits.canvasSize.isEmpty()) return failure("skipped: canvasSize not ready");
    QImage picture = readForOutput(file);
    if (picture.isNull()) return failure("error: the picture can't be read");

    QPainter painter(&picture);
    // Each axis by itself: the canvas has the proportions of a smaller copy, which were rounded.
    painter.scale(picture.width() / edits.canvasSize.width(), picture.height() / edits.canvasSize.height());
    EditPainter::paint(painter, edits, EditPainter::Target::file);
    painter.end();

    const QString png = NewFiles::temporary(u"edited"_s, u"png"_s);
    if (!NewFiles::writePicture(picture, png, "PNG", QuickPng)) return failure("error: no room for the file");
    return pngToJpg(ffmpeg, png);
}

QFuture<QString> flattenEntry(const QString &file, const Edits &edits)
{
    return QtConcurrent::run(render, FFmpeg(), file, edits);
}

void warnOfLostEdits(const QStringList &files)
{
    QStringList names;
    for (const QString &file : files)
        names += QFileInfo(file).fileName();
    if (!names.isEmpty()) utils::showWarning(qsTr("editsleftout", {{"names", names.join(u", "_s)}}));
}
