#include "media/export/media_sender.h"
#include "components/files/new_files.h"
#include "core/translation_service.h"
#include "dialogs/messages.h"
#include "media/directories.h"
#include "media/export/flatten.h"
#include "media/ffmpeg.h"
#include "media/media_files.h"
#include <QCoroFuture>
#include <QFile>
#include <QtConcurrentRun>
#include <qapplicationstatic.h>

using namespace Qt::StringLiterals;

// Not the common pool: a few long videos would keep every picture and list waiting.
Q_APPLICATION_STATIC(QThreadPool, compressors)

// Empty: it failed, for whatever reason.
static QString compressVideo(const FFmpeg &ffmpeg, const QString &file)
{
    const QString output = NewFiles::temporary(u"compressed"_s, u"mp4"_s);
    const QStringList settings =
        u"-vcodec libx264 -crf 28 -preset ultrafast -acodec aac -b:a 128k -movflags +faststart"_s.split(u' ');
    if (!ffmpeg.make(output, FFmpeg::film(file) + settings)) return {};
    qInfo("Compressed %.2f MB → %.2f MB", QFile(file).size() / 1048576.0, QFile(output).size() / 1048576.0);
    return output;
}

static QCoro::Task<bool> sendImageToUser(QString file, QString flattened)
{
    const QString copy = co_await MediaFiles::sendMediaToUsers(
        Directories::imagesSentDirPath(), flattened.isEmpty() ? file : flattened, MediaFiles::Kind::image);
    if (!flattened.isEmpty()) QFile::remove(flattened);
    co_return !copy.isEmpty();
}

static QCoro::Task<QString> storeVideo(const QString &file)
{
    return MediaFiles::sendMediaToUsers(Directories::videoSentDirPath(), file, MediaFiles::Kind::video);
}

// The original is stored first and gives way to the smaller one: the program may end before that is made.
QCoro::Task<bool> MediaSender::sendVideoToUser(QPointer<MediaSender> self, QString file)
{
    if (self) self->countCompression(+1);
    const QString original = co_await storeVideo(file);
    const QString compressed = co_await QtConcurrent::run(compressors(), compressVideo, FFmpeg(), file);
    if (self) self->countCompression(-1);
    if (compressed.isEmpty()) co_return !original.isEmpty();

    const QString smaller = co_await storeVideo(compressed);
    QFile::remove(compressed);
    if (!smaller.isEmpty() && !original.isEmpty()) QFile::remove(original);
    co_return !smaller.isEmpty() || !original.isEmpty();
}

QCoro::Task<void> MediaSender::send(QPointer<PictureViewState> viewer)
{
    if (m_sending || !viewer->current()) co_return;
    const QPointer self = this;
    viewer->current()->trimCtrl().pause();
    setSending(true);

    QList<std::pair<MediaItem, Edits>> entries;
    for (const MediaEntry *entry : viewer->entries())
        if (!entry->file().isEmpty()) entries.append({entry->item(), entry->edits()->values()});

    std::vector<QCoro::Task<bool>> tasks;
    std::vector<std::pair<QString, QCoro::Task<bool>>> withoutTheirEdits;
    for (const auto &[item, edits] : std::as_const(entries)) {
        QString flattened;
        if (edits.hasEdits()) flattened = co_await flattenEntry(item.file, edits);
        auto task = item.isImage() ? sendImageToUser(item.file, flattened) : sendVideoToUser(self, item.file);
        if (edits.hasEdits() && flattened.isEmpty())
            withoutTheirEdits.emplace_back(item.file, std::move(task));
        else
            tasks.push_back(std::move(task));
    }
    if (self) setSending(false);
    if (viewer) viewer->closeBackToChat();

    int failures = 0;
    QStringList bare;
    for (auto &[file, task] : withoutTheirEdits) {
        if (co_await task)
            bare += file;
        else
            ++failures;
    }
    warnOfLostEdits(bare); // now: a video may take minutes
    for (auto &task : tasks)
        if (!co_await task) ++failures;
    if (failures == 0 && !entries.isEmpty()) co_return Util::showSnackBar(qsTr("keptnotsent"));
    utils::showWarning(entries.size() <= 1
                           ? qsTr("onefilenotstored")
                           : qsTr("filesnotstored", {{"count", failures}, {"total", entries.size()}}));
}

void MediaSender::countCompression(int step)
{
    m_compressions += step;
    Q_EMIT changed();
}

void MediaSender::setSending(bool sending)
{
    m_sending = sending;
    Q_EMIT changed();
}
