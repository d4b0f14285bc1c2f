#include "scanner/refused_scan.h"
#include "components/pickers/open_list.h"
#include "core/translation_service.h"
#include "dialogs/dialogs.h"
#include "dialogs/messages.h"
#include "dialogs/top_sheet.h"

bool isPageCovered(const QQuickWindow *window)
{
    return topSheet() || openDialogs->waiting() || isListOpen(window);
}

void refuseScan(const QString &code)
{
    utils::showWarning(qsTr("scanundersheet", {{QStringLiteral("code"), code}}));
}

void refuseKeys()
{
    utils::showWarning(qsTr("keysnotused"));
}
