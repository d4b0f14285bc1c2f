/*
 * Keeps a JSON object in memory and mirrors it to one file. The constructor reads the file; edits
 * go through changed(), which marks the object unwritten and starts a zero timer, and the timer
 * calls flush(). Because it relies on a QTimer, delayed writing needs a running event loop in the
 * store's thread; without one, flush() or the destructor does it.
 */
#include "core/storage/preference_store.h"
#include <QDateTime>
#include <QFile>
#include <QJsonDocument>
#include <QLoggingCategory>
#include <QSaveFile>

Q_LOGGING_CATEGORY(preferences, "quorvan.preferences")

// Sets our keys apart from what else may be in the file.
static QString stored(const QString &key)
{
    return QStringLiteral("quorvan.") + key;
}

PreferenceStore::PreferenceStore(const QString &file) : m_file(file)
{
    read();
    m_write.setSingleShot(true);
    QObject::connect(&m_write, &QTimer::timeout, &m_write, [this] { flush(); });
}

QJsonValue PreferenceStore::value(const QString &key) const
{
    return m_values.value(stored(key));
}

void PreferenceStore::set(const QString &key, const QJsonValue &value)
{
    // An equal value causes no write.
    if (m_values.value(stored(key)) == value) return;
    m_values.insert(stored(key), value);
    changed();
}

void PreferenceStore::remove(const QString &key)
{
    if (!m_values.contains(stored(key))) return;
    m_values.remove(stored(key));
    changed();
}

void PreferenceStore::keepOnly(const QStringList &beginnings)
{
    // A copy of the keys, as the loop removes entries from the object. Keys without our prefix
    // match no beginning and go too.
    const QStringList keys = m_values.keys();
    for (const QString &key : keys) {
        const auto begins = [&key](const QString &beginning) { return key.startsWith(stored(beginning)); };
        if (std::ranges::none_of(beginnings, begins)) m_values.remove(key);
    }
    changed();
}

void PreferenceStore::clear()
{
    m_values = {};
    changed();
}

bool PreferenceStore::flush()
{
    // A direct call makes the waiting timer needless.
    m_write.stop();
    if (!m_unwritten) return true;
    QSaveFile file(m_file);
    const QByteArray text = QJsonDocument(m_values).toJson();
    // Without a buffer, because commit() overlooks that the buffer's rest found no room.
    if (!file.open(QIODevice::WriteOnly | QIODevice::Unbuffered) || file.write(text) != text.size() ||
        !file.commit()) {
        qCWarning(preferences) << "not saved:" << file.errorString();
        // m_unwritten stays true, so the next change or flush() tries again.
        return false;
    }
    m_unwritten = false;
    return true;
}

void PreferenceStore::read()
{
    QFile file(m_file);
    if (!file.exists()) return;
    const QJsonDocument document =
        QJsonDocument::fromJson(file.open(QIODevice::ReadOnly) ? file.readAll() : QByteArray());
    // Closed before the rename below, which Windows refuses for an open file.
    file.close();
    if (document.isObject()) {
        m_values = document.object();
        return;
    }
    // Moved away so that the next write doesn't replace it. A file that can't be opened gives
    // empty text and ends up here as well.
    const QString aside = m_file + QStringLiteral(".damaged-") +
                          QDateTime::currentDateTime().toString(QStringLiteral("yyyyMMdd-hhmmss-zzz"));
    const bool moved = QFile::rename(m_file, aside);
    qCWarning(preferences) << "the preference file was damaged;"
                           << (moved ? "set aside" : "could not be set aside");
}

void PreferenceStore::changed()
{
    m_unwritten = true;
    // Several changes in one turn of the event loop share one write.
    if (!m_write.isActive()) m_write.start(0);
}
