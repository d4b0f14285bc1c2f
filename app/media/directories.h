#pragma once
#include <QString>

// Where the program keeps the pictures, videos, sounds and documents of its user, apart from the user's own.
// Whoever writes into a folder makes it first.
class Directories {
public:
    static QString mainDir();
    static QString mainMediaDir();
    static QString imagesDirPath();
    static QString imagesSentDirPath();
    static QString thumbnailsDirPath();
    static QString videoDirPath();
    static QString videoSentDirPath();
    static QString audiomainDir();
    static QString audioSentDir();
    static QString fileMainDir();
    static QString fileSentDir();
};
