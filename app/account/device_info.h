#pragma once
#include <QString>

struct PackageInfo {
    QString appName;
    QString version;
};

// How this program describes itself and its computer to the server.
namespace DeviceInfo {
PackageInfo loadInfo();
QString appVersion();
QString deviceos();
QString customDeviceInfo(); // {device_id: OFFICE-PC, model: Windows 11 Pro, os: windows}
} // namespace DeviceInfo
