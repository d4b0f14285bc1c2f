#include "signin/arrival.h"
#include "account/auth_provider.h"
#include "core/clock.h"
#include "core/unfinished_work.h"
#include "dialogs/dialogs.h"
#include "navigation/root_navigator.h"
#include <QCoroTimer>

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

static QCoro::Task<void> untilWorkIsFinished()
{
    constexpr qint64 timeToHandOver = 30'000; // the receipt of a bill that has just been saved
    qint64 end = 0;
    while (UnfinishedWork::exists() || Clock::now() < end) {
        if (UnfinishedWork::isUnsaved()) end = Clock::now() + timeToHandOver;
        co_await QCoro::sleepFor(500ms);
    }
}

QCoro::Task<void> Arrival::checkVersion()
{
    ForceUpdate *version = authProvider->forceUpdate();
    co_await version->Getforceupdate();
    while (version->isRequired() && UnfinishedWork::exists()) {
        co_await untilWorkIsFinished();
        co_await version->Getforceupdate(); // the server may want it no longer
    }
    if (version->isRequired() && !isAtUpdate()) openAlone(update);
}

bool Arrival::isAtUpdate()
{
    return rootNavigator->current() && rootNavigator->current()->name() == update;
}
