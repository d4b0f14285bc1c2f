#include "core/pages/errand.h"
#include "core/storage/protected_token.h"
#include "core/translation_service.h"
#include "dialogs/dialogs.h"
#include "server/session.h"
#include "signin/arrival.h"

// Only a login writes a token: a later start has nothing to tell.
static QCoro::Task<void> tellOfForgottenLogin()
{
    const int session = Session::number();
    bool isKnown = (co_await ProtectedToken::isKept()).toBool();
    while (!isKnown && session == Session::number()) { // new rights may close it unread
        Errand::begin();
        isKnown =
            co_await dialogs::ask({.title = qsTr("loginforgotten"), .confirm = qsTr("ok"), .isNews = true});
    }
}

void setUpSignin()
{
    Session::onBegin(Arrival::atMainScreen);
    Session::onReady([] { tellOfForgottenLogin(); });
    Session::onEnd(Arrival::atLogin);
}
