#include "server/sent_note.h"
#include "core/at_most.h"
#include "core/clock.h"
#include "core/storage/data_folder.h"
#include "core/storage/pref_utils.h"
#include "core/translation_service.h"
#include "dialogs/messages.h"
#include "platform/lasting_file.h"
#include "server/exchange.h"
#include "server/session.h"
#include <QCoreApplication>
#include <QCoroFuture>
#include <QDir>
#include <QJsonDocument>
#include <QThreadPool>
#include <QUuid>
#include <QtConcurrentRun>

using namespace Qt::StringLiterals;
using namespace std::chrono_literals;

static QHash<QString, int> knownIn; // in which session this run has last met the note with this path

static QString folder()
{
    return DataFolder::path() + u"/sent"_s;
}

// One after the other: a note may be removed before it has reached a slow disk.
static QThreadPool *disk()
{
    static QThreadPool pool;
    pool.setMaxThreadCount(1);
    return &pool;
}

static void remove(const QString &path)
{
    disk()->start([path] { QFile::remove(path); });
}

// A disk may be slow to refuse. The user is told even so, be it after what has waited for the note.
static QCoro::Task<void> storeAt(QString path, QByteArray note)
{
    const bool isStored = co_await QtConcurrent::run(disk(), [path, note] {
        QDir().mkpath(QFileInfo(path).path());
        return writeLastingFile(path, note);
    });
    if (!isStored) utils::showWarning(qsTr("disknotwritable"));
}

SentNote::Ref SentNote::begin(const QString &kind, int business, const QJsonObject &content)
{
    // Its name begins with the time, and so brings the oldest first.
    const QString path =
        u"%1/%2-%3.json"_s.arg(folder(), QDateTime::currentDateTimeUtc().toString(u"yyyyMMddHHmmsszzz"),
                               QUuid::createUuid().toString(QUuid::WithoutBraces));
    const QJsonObject file{{u"kind"_s, kind},
                           {u"account"_s, PrefUtils::getUserId()},
                           {u"business"_s, business},
                           {u"sentAt"_s, QDateTime::currentMSecsSinceEpoch()},
                           {u"content"_s, content}};
    return std::make_shared<const SentNote>(path, file);
}

QCoro::Task<SentNote::Ref> SentNote::write(QString kind, int business, QJsonObject content)
{
    const Ref note = begin(kind, business, content);
    co_await note->store();
    co_return note;
}

static QHash<QString, QJsonObject> notesIn(const QString &folder)
{
    QHash<QString, QJsonObject> notes;
    for (const QFileInfo &info : QDir(folder).entryInfoList(QDir::Files)) {
        QFile file(info.filePath());
        const bool isOpen = file.open(QFile::ReadOnly);
        notes.insert(info.filePath(),
                     isOpen ? QJsonDocument::fromJson(file.readAll()).object() : QJsonObject());
    }
    return notes;
}

QList<SentNote::Ref> SentNote::left(const QString &kind, int business)
{
    QList<Ref> left;
    const QHash<QString, QJsonObject> notes = notesIn(folder());
    QStringList paths = notes.keys();
    paths.sort();
    for (const QString &path : std::as_const(paths)) {
        const QJsonObject file = notes[path];
        if (knownIn.value(path, -1) == Session::number()) continue;
        if (file.isEmpty())
            remove(path); // the power went before it was whole
        else if (file[u"kind"] == kind && file[u"business"] == business &&
                 file[u"account"] == PrefUtils::getUserId())
            left += std::make_shared<const SentNote>(path, file);
    }
    return left;
}

void SentNote::removeAll()
{
    removeAllBut({});
}

void SentNote::removeAllBut(const QString &userId)
{
    disk()->start([folder = folder(), userId] {
        const QHash<QString, QJsonObject> notes = notesIn(folder);
        for (auto note = notes.begin(); note != notes.end(); ++note)
            if (userId.isEmpty() || note.value()[u"account"] != userId) QFile::remove(note.key());
    });
}

// After a power cut the computer's clock may stand anywhere.
static std::chrono::milliseconds timeToSettle(const QDateTime &sentAt)
{
    const std::chrono::milliseconds age(sentAt.msecsTo(QDateTime::currentDateTimeUtc()));
    return std::clamp<std::chrono::milliseconds>(silenceLimit - age, 0ms, silenceLimit);
}

SentNote::SentNote(const QString &path, const QJsonObject &file)
    : m_path(path),
      m_file(file),
      m_session(Session::number()),
      m_settledFrom(Clock::now() + timeToSettle(sentAt()).count())
{
    knownIn.insert(path, m_session);
}

SentNote::~SentNote()
{
    if (QCoreApplication::closingDown()) return; // the doubt outlives the program
    if (m_session == Session::number()) remove(m_path);
}

void SentNote::goesOut() const
{
    m_settledFrom = Clock::now() + silenceLimit.count();
}

void SentNote::holdForAGlance(const Ref &note)
{
    static constexpr int glance = 2000; // ms
    static QList<Ref> held;
    held += note;
    Clock::after(
        glance, [seen = note.get()] { held.removeIf([seen](const Ref &one) { return one.get() == seen; }); });
    static const auto quits =
        QObject::connect(qApp, &QCoreApplication::aboutToQuit, qApp, [] { held.clear(); });
}

QCoro::Task<void> SentNote::change(QJsonObject content) const
{
    m_file[u"content"_s] = content;
    co_await store();
}

QCoro::Task<void> SentNote::store() const
{
    co_await atMost(2s, storeAt(m_path, QJsonDocument(m_file).toJson(QJsonDocument::Compact)));
}

QDateTime SentNote::sentAt() const
{
    return QDateTime::fromMSecsSinceEpoch(m_file[u"sentAt"_s].toInteger());
}
