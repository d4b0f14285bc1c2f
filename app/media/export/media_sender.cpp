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
    return ffmpeg.make(output, QStringList{u"-i"_s, FFmpeg::path(file)} + settings) ? output : QString();
}

// Stores what was made of a file, which then goes; or the file itself where nothing was made.
static QCoro::Task<bool> store(QString folder, QString file, QString made, MediaFiles::Kind kind)
{
    const QString copy = co_await MediaFiles::sendMediaToUsers(folder, made.isEmpty() ? file : made, kind);
    if (!made.isEmpty()) QFile::remove(made);
    co_return !copy.isEmpty();
}

static QCoro::Task<bool> sendImageToUser(const QString &file, const QString &flattened)
{
    return store(Directories::imagesSentDirPath(), file, flattened, MediaFiles::Kind::image);
}

QCoro::Task<bool> MediaSender::sendVideoToUser(QPointer<MediaSender> self, QString file)
{
    if (self) self->countCompression(+1);
    const QString compressed = co_await QtConcurrent::run(compressors(), compressVideo, FFmpeg(), file);
    if (self) self->countCompression(-1);
    co_return co_await store(Directories::videoSentDirPath(), file, compressed, MediaFiles::Kind::video);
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
    QList<bool> lostEdits;
    for (const auto &[item, edits] : std::as_const(entries)) {
        QString flattened;
        if (edits.hasEdits()) flattened = co_await flattenEntry(item.file, edits);
        lostEdits += edits.hasEdits() && flattened.isEmpty();
        tasks.push_back(item.isImage() ? sendImageToUser(item.file, flattened)
                                       : sendVideoToUser(self, item.file));
    }
    if (self) setSending(false);
    if (viewer) viewer->closeBackToChat();

    int failures = 0;
    QStringList bare;
    for (int index = 0; index < entries.size(); ++index) {
        if (!co_await tasks[index])
            ++failures;
        else if (lostEdits[index])
            bare += entries[index].first.file;
    }
    warnOfLostEdits(bare);
    if (failures == 0) co_return;
    utils::showWarning(entries.size() == 1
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
