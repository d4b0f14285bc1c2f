/*
 * Joins fixed folder names to the one media folder that DeviceStorage reports, so those folders
 * move together when it changes, while mainDir() follows DataFolder. Paths are put together anew
 * at each call, and no folder is made here.
 */
#include "media/directories.h"
#include "core/storage/data_folder.h"
#include "core/storage/device_storage.h"

using namespace Qt::StringLiterals;

// clang-format off
QString Directories::mainDir()           { return DataFolder::path(); }
QString Directories::mainMediaDir()      { return DeviceStorage::mediaDirPath(); }
// The folders for sent pictures and thumbnails lie within this one, so a recursive walk through it
// meets their files as well.
QString Directories::imagesDirPath()     { return mainMediaDir() + u"/Images"_s; }
QString Directories::imagesSentDirPath() { return mainMediaDir() + u"/Images/Sent"_s; }
// The leading dot hides the folder on Unix-like systems.
QString Directories::thumbnailsDirPath() { return mainMediaDir() + u"/Images/.Thumbnails"_s; }
QString Directories::videoDirPath()      { return mainMediaDir() + u"/Videos"_s; }
QString Directories::videoSentDirPath()  { return mainMediaDir() + u"/Videos/Sent"_s; }
QString Directories::audiomainDir()      { return mainMediaDir() + u"/Audio"_s; }
QString Directories::audioSentDir()      { return mainMediaDir() + u"/Audio/Sent"_s; }
QString Directories::fileMainDir()       { return mainMediaDir() + u"/Documents"_s; }
QString Directories::fileSentDir()       { return mainMediaDir() + u"/Documents/Sent"_s; }
// clang-format on
