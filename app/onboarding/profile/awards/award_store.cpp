#include "onboarding/profile/awards/award_store.h"
#include "core/storage/copy_file.h"
#include "core/storage/data_folder.h"
#include <QDir>
#include <QJsonDocument>
#include <QSaveFile>
#include <QUuid>

using namespace Qt::StringLiterals;

static const QString listName = u"awards.json"_s;

static QDir root()
{
    return DataFolder::path() + u"/awards"_s;
}

static QDir folderOf(int business)
{
    return root().filePath(QString::number(business));
}

// The list names its photos without their folder, which can then be moved.
QList<Award> awardStore::read(int business)
{
    const QDir folder = folderOf(business);
    QFile list(folder.filePath(listName));
    if (!list.open(QIODevice::ReadOnly)) return {};
    auto awards = reading::value<QList<Award>>(QJsonDocument::fromJson(list.readAll()).array());
    for (Award &award : awards)
        for (QString &image : award.images)
            image = folder.filePath(QFileInfo(image).fileName());
    return awards;
}

static bool bringPhotosInto(const QDir &folder, QList<Award> &awards)
{
    for (Award &award : awards) {
        for (QString &image : award.images) {
            const QFileInfo photo(image);
            if (photo.dir() == folder) continue;
            image = folder.filePath(QUuid::createUuid().toString(QUuid::Id128) + u'.' + photo.suffix());
            if (!copyFile(photo.filePath(), image)) return false;
        }
    }
    return true;
}

static bool writeList(const QDir &folder, QList<Award> awards)
{
    for (Award &award : awards)
        for (QString &image : award.images)
            image = QFileInfo(image).fileName();
    const QByteArray json = QJsonDocument(reading::written(awards).toArray()).toJson();
    QSaveFile list(folder.filePath(listName));
    // Without a buffer, because commit() overlooks that the buffer's rest found no room.
    return list.open(QIODevice::WriteOnly | QIODevice::Unbuffered) && list.write(json) == json.size() &&
           list.commit();
}

static void removeUnusedPhotos(QDir folder, const QList<Award> &awards)
{
    QStringList used{folder.filePath(listName)};
    for (const Award &award : awards)
        used += award.images;
    for (const QString &name : folder.entryList(QDir::Files))
        if (!used.contains(folder.filePath(name))) folder.remove(name);
}

std::optional<QList<Award>> awardStore::write(int business, QList<Award> awards)
{
    const QDir folder = folderOf(business);
    if (business == 0 || !QDir().mkpath(folder.path())) return {};
    if (!bringPhotosInto(folder, awards) || !writeList(folder, awards)) return {};
    removeUnusedPhotos(folder, awards); // also those that a failed save has left
    return awards;
}

void awardStore::removeAll()
{
    root().removeRecursively();
}
