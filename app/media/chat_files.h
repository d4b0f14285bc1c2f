#pragma once
#include <QDateTime>
#include <QDir>
#include <QString>

// Files and messages prepared for the chat.
namespace utils {
QDir checkAndCreateDirectory(const QString &path);
QString createFileName(const QString &extension, const QDateTime &time);
QString generateClientMsgId(const QString &userId, const QString &roomCode); // 12 characters
} // namespace utils
