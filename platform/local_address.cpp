#include "platform/local_address.h"
#include <QStandardPaths>

QString localAddress(const QString &name)
{
#ifdef Q_OS_WIN
    return name; // pipes lie in no folder
#else
    return QStandardPaths::writableLocation(QStandardPaths::RuntimeLocation) + u'/' + name;
#endif
}
