#include "scanner/refused_scan.h"
#include "components/pickers/open_list.h"
#include "core/translation_service.h"
#include "dialogs/dialogs.h"
#include "dialogs/messages.h"
#include "dialogs/top_sheet.h"

static std::function<QString(const QString &)> nameOfThing = [](const QString &) { return QString(); };

bool isPageCovered(const QQuickWindow *window)
{
    return topSheet() || openDialogs->waiting() || isListOpen(window);
}

void refuseScan(const QString &code)
{
    utils::showWarning(qsTr("scanundersheet", {{QStringLiteral("code"), scannedThing(code)}}));
}

QString scannedThing(const QString &code)
{
    const QString name = nameOfThing(code);
    return name.isEmpty() ? code : name;
}

void nameScannedThings(std::function<QString(const QString &)> nameOf)
{
    nameOfThing = std::move(nameOf);
}

void refuseKeys()
{
    utils::showWarning(qsTr("keysnotused"));
}
