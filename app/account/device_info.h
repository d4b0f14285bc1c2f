#pragma once
#include <QString>

// How this program describes itself and its computer to the server.
namespace DeviceInfo {
QString appVersion();
QString deviceos();
QString customDeviceInfo(); // {device_id: OFFICE-PC, model: Windows 11 Pro, os: windows}
} // namespace DeviceInfo
