#include "platform/qt/qt_link_opener.h"
#include <QDesktopServices>

bool QtLinkOpener::open(const QUrl &link)
{
    return QDesktopServices::openUrl(link);
}
