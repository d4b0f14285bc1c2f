#include "signin/arrival.h"
#include "account/auth_provider.h"
#include "dialogs/dialogs.h"
#include "navigation/root_navigator.h"

using namespace Qt::StringLiterals;

static void openAlone(const QString &page)
{
    openDialogs->closeSheets();
    if (authProvider->forceUpdate()->isRequired())
        rootNavigator->replaceAll(u"ForceUpdateScreen"_s);
    else
        rootNavigator->replaceAll(page);
}

void Arrival::atMainScreen()
{
    openAlone(u"BottomBar"_s);
}

void Arrival::atLogin()
{
    openAlone(u"LoginScreen"_s);
}

QCoro::Task<void> Arrival::checkVersion()
{
    co_await authProvider->forceUpdate()->Getforceupdate();
    if (authProvider->forceUpdate()->isRequired()) openAlone(u"ForceUpdateScreen"_s);
}
