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

static int refused = 0;

int refusedScans()
{
    return refused;
}

void refuseScan(const QString &code, const QString &why)
{
    ++refused;
    const QVariantMap which{{QStringLiteral("code"), scannedThing(code)}};
    utils::showWarning(why.isNull() ? qsTr("scanundersheet", which) : why);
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
