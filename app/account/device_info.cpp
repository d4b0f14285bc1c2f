#include "account/device_info.h"
#include <QSysInfo>

using namespace Qt::StringLiterals;

PackageInfo DeviceInfo::loadInfo()
{
    return {.appName = QStringLiteral(QUORVAN_NAME), .version = appVersion()};
}

QString DeviceInfo::appVersion()
{
    return QStringLiteral(QUORVAN_VERSION);
}

QString DeviceInfo::deviceos()
{
    return u"windows"_s; // the server's word for the desktop program
}

QString DeviceInfo::customDeviceInfo()
{
    return u"{device_id: %1, model: %2, os: %3}"_s.arg(QSysInfo::machineHostName(),
                                                       QSysInfo::prettyProductName(), deviceos());
}
