/*
 * Makes folders, file names and message ids for the chat; the names draw on the room that is
 * selected at the moment of the call, the ids on the arguments, the clock and random digits.
 */
#include "media/chat_files.h"
#include "server/live/chat_records.h"
#include <QRandomGenerator>

using namespace Qt::StringLiterals;

QDir utils::checkAndCreateDirectory(const QString &path)
{
    // Missing parents are made too, and an existing folder stays as it is. The result is not
    // looked at, so the returned QDir does not prove that the folder exists.
    QDir().mkpath(path);
    return QDir(path);
}

QString utils::createFileName(const QString &extension, const QDateTime &time)
{
    const MyChatListModel &room = Const::selectedChatListModal;
    // All four values go into one arg() call, so a percent sign within a room code is not taken
    // for a placeholder. Without a room code and admins the name begins with PL_null_null_.
    return u"PL_%1_%2_%3.%4"_s.arg(room.roomCode.value_or(u"null"_s), room.admins.value_or(u"null"_s),
                                   time.toString(u"yyyy-MM-dd_HHmmsszzz"_s), extension);
}

// The same on every computer and in every run, which qHash() is not.
static quint32 steadyHash(const QString &text)
{
    quint32 hash = 2166136261;
    for (const QChar character : text)
        hash = (hash ^ character.unicode()) * 16777619;
    return hash;
}

QString utils::generateClientMsgId(const QString &userId, const QString &roomCode)
{
    const auto twoDigits = [](const QString &text) {
        // A hash below 36 has a single digit and is padded, so that "a" becomes "0a"; of a longer
        // one the first two digits count.
        return QString::number(steadyHash(text), 36).rightJustified(2, u'0').left(2);
    };
    const QString random = QString::number(QRandomGenerator::system()->bounded(36 * 36 * 36), 36);
    const QString time = QString::number(QDateTime::currentMSecsSinceEpoch(), 36);
    return (time + twoDigits(roomCode) + twoDigits(userId) + random.rightJustified(3, u'0')).left(12);
}
