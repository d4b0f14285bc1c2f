#pragma once
#include <QString>

// The folder of pictures, videos and documents that the program keeps. Emptying it touches no file of the
// user's own.
class DeviceStorage {
public:
    static void init(); // makes the folder
    static QString mediaDirPath();
};
