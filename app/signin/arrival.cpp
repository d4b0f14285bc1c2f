#include "signin/arrival.h"
#include "account/auth_provider.h"
#include "core/unfinished_work.h"
#include "dialogs/dialogs.h"
#include "navigation/root_navigator.h"
#include <QCoroTimer>
#include <QDeadlineTimer>

using namespace Qt::StringLiterals;
using namespace std::chrono_literals;

static const QString update = u"ForceUpdateScreen"_s;

static void openAlone(const QString &page)
{
    openDialogs->closeSheets();
    if (authProvider->forceUpdate()->isRequired())
        rootNavigator->replaceAll(update);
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

// A bill that has just been saved is about to be printed, so it takes a moment of rest, too.
static QCoro::Task<void> untilWorkIsFinished()
{
    if (!UnfinishedWork::exists()) co_return;
    for (QDeadlineTimer rest(2s); !rest.hasExpired(); co_await QCoro::sleepFor(500ms))
        if (UnfinishedWork::exists()) rest.setRemainingTime(2s);
}

QCoro::Task<void> Arrival::checkVersion()
{
    co_await authProvider->forceUpdate()->Getforceupdate();
    if (authProvider->forceUpdate()->isRequired()) co_await untilWorkIsFinished();
    if (authProvider->forceUpdate()->isRequired() && !isAtUpdate()) openAlone(update);
}

bool Arrival::isAtUpdate()
{
    return rootNavigator->current() && rootNavigator->current()->name() == update;
}
