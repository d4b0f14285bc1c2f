/*
 * Makes one item for each of the four kinds of media, with the folder it is kept in, and writes
 * byte counts as short text. The parent owns the items, and their sizes stay 0 until the folders
 * are measured.
 */
#include "settings/storage/storage_item.h"
#include "media/directories.h"

using namespace Qt::StringLiterals;

StorageItem::StorageItem(const char *label, const char *icon, const char *color, const QString &path,
                         QObject *parent)
    : QObject(parent),
      label(QLatin1String(label)),
      icon(QLatin1String(icon)),
      color(color),
      path(path)
{
}

QList<StorageItem *> StorageItem::all(QObject *parent)
{
    // The macro only marks the keys for translation; the lookup comes when the text is shown.
    return {
        new StorageItem(QT_TR_NOOP("storedimages"), "image", "#53C28B", Directories::imagesDirPath(), parent),
        new StorageItem(QT_TR_NOOP("storedvideos"), "videocam", "#3B7DD8", Directories::videoDirPath(),
                        parent),
        new StorageItem(QT_TR_NOOP("storedaudio"), "music_note", "#E9A44B", Directories::audiomainDir(),
                        parent),
        new StorageItem(QT_TR_NOOP("documents"), "description", "#9B59B6", Directories::fileMainDir(),
                        parent)};
}

QString StorageItem::fmt(qint64 bytes)
{
    // Units change at 1024: 1023 gives "1023 B", 1536 gives "1.5 KB". A negative count is written
    // as "0 B".
    constexpr qint64 kb = 1024, mb = kb * kb, gb = mb * kb;
    if (bytes < kb) return QString::number(std::max<qint64>(bytes, 0)) + u" B"_s;
    if (bytes < mb) return QString::number(double(bytes) / kb, 'f', 1) + u" KB"_s;
    if (bytes < gb) return QString::number(double(bytes) / mb, 'f', 1) + u" MB"_s;
    return QString::number(double(bytes) / gb, 'f', 2) + u" GB"_s;
}
