#include "shell/splash.h"
#include "account/auth_provider.h"
#include "core/clock.h"
#include "core/pages/answer.h"
#include "core/storage/pref_utils.h"
#include "server/live/chat_user_list_provider.h"
#include "server/session.h"
#include "signin/arrival.h"

Splash::Splash(QObject *parent) : QObject(parent)
{
    goOn();
}

QCoro::Task<void> Splash::goOn()
{
    const QPointer<Splash> self = this;
    co_await PrefUtils::load(); // the desktop may ask for the password of the keyring
    if (Session::isOpen() && !liveChannel->isLoggedOut()) liveChannel->initializeSocket();
    const Answer seen;
    Clock::after(1000, [seen] { seen.give(); });
    co_await seen;
    if (!self) co_return; // the server has refused the session meanwhile

    if (liveChannel->isLoggedOut()) co_return Session::endFromElsewhere();
    if (!Session::isOpen()) co_return Arrival::atLogin();
    authProvider->profile()->getUserDetails();
    Arrival::atMainScreen();
}
