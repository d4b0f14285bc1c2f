#include "account/device_info.h"
#include <QSysInfo>

using namespace Qt::StringLiterals;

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
