#include "media/export/media_saver.h"
#include "components/files/new_files.h"
#include "components/files/share.h"
#include "core/storage/copy_file.h"
#include "core/translation_service.h"
#include "dialogs/messages.h"
#include "media/chat_files.h"
#include "media/export/fetch.h"
#include "media/export/flatten.h"
#include "media/library/media_library.h"
#include <QCoroFuture>
#include <QPointer>
#include <QStandardPaths>
#include <QtConcurrentRun>

using namespace Qt::StringLiterals;

namespace {
struct Saved {
    QString path; // empty: it was not saved
    QString error;
};
} // namespace

// Under its own name; where that is taken, as "name (2)".
static Saved saveToGallery(const QString &file, bool isVideo)
{
    const QDir folder = utils::checkAndCreateDirectory(QStandardPaths::writableLocation(
        isVideo ? QStandardPaths::MoviesLocation : QStandardPaths::PicturesLocation));
    const QFileInfo source(file);
    const auto pathFor = [&](int attempt) {
        QString name = source.fileName();
        if (attempt > 0) name.insert(source.completeBaseName().size(), u" (%1)"_s.arg(attempt + 1));
        return folder.filePath(name);
    };
    QString error;
    const QString target = NewFiles::reserve(pathFor, &error);
    if (target.isEmpty()) return {.error = error};
    if (copyFile(file, target)) return {.path = target};
    QFile::remove(target);
    return {};
}

// As a file on this computer, with its edits. Empty: it could not be fetched.
static QCoro::Task<QString> fileOf(const MediaEntry *entry)
{
    const QUrl address = entry->address();
    if (!address.isLocalFile()) co_return co_await downloadUrlToTemp(address, entry->item().kind);
    if (!entry->edits()->hasEdits()) co_return address.toLocalFile();
    const QString flattened = co_await flattenEntry(address.toLocalFile(), entry->edits()->values());
    if (flattened.isEmpty()) warnOfLostEdits({address.toLocalFile()});
    co_return flattened.isEmpty() ? address.toLocalFile() : flattened;
}

QCoro::Task<void> MediaSaver::download(const MediaEntry *entry)
{
    if (entry->address().isEmpty()) co_return utils::showWarning(qsTr("nofiletodownload"));
    if (std::exchange(m_saving, true)) co_return;
    Q_EMIT savingChanged();

    const QPointer self = this;
    const bool isVideo = entry->isVideo();
    const QString file = co_await fileOf(entry);
    Saved saved;
    if (!file.isEmpty())
        saved = co_await QtConcurrent::run(saveToGallery, file,
                                           isVideo || MediaAsset::kindOf(file) == MediaAsset::Kind::video);
    if (!self) co_return;
    m_saving = false;
    Q_EMIT savingChanged();

    const QString name = QDir::toNativeSeparators(saved.path).section(u'\\', -1);
    if (file.isEmpty())
        utils::showWarning(qsTr("couldnotdownload"));
    else if (!saved.path.isEmpty())
        utils::showsuccess(qsTr("savedtogallery", {{"name", name}}));
    else if (saved.error.isEmpty())
        utils::showWarning(qsTr("failedtosavefile"));
    else
        utils::showWarning(qsTr("errorsaving", {{"error", saved.error}}));
}

QCoro::Task<void> MediaSaver::share(const MediaEntry *entry)
{
    if (entry->address().isEmpty()) co_return Util::showSnackBar(qsTr("nofiletoshare"));
    if (std::exchange(m_sharing, entry) == entry) co_return;
    const QPointer self = this;
    const QString file = co_await fileOf(entry);
    if (!self || m_sharing != entry) co_return;
    m_sharing = nullptr;

    if (file.isEmpty())
        Util::showSnackBar(qsTr("couldnotprepareshare"));
    else if (!QFile::exists(file))
        Util::showSnackBar(qsTr("filedoesnotexist"));
    else if (QFile readable(file); !readable.open(QIODevice::ReadOnly))
        Util::showSnackBar(qsTr("couldnotshare", {{"error", readable.errorString().section(u'\n', 0, 0)}}));
    else
        Share::open({}, file);
}
