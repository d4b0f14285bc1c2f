/*
 * Decides which entries the settings show, from the stored staff mark and the operator ids of the
 * deployment, and carries out the request to delete an account: a question, then a login call of
 * the deletion kind, then a sheet if that succeeds.
 */
#include "settings/tab/setting_screen_state.h"
#include "account/auth_provider.h"
#include "account/coin_history.h"
#include "core/deployment.h"
#include "core/storage/pref_utils.h"
#include "dialogs/dialogs.h"
#include "navigation/discard_question.h"
#include "server/live/chat_user_list_provider.h"

using namespace Qt::StringLiterals;

SettingScreenState::SettingScreenState(QObject *parent) : QObject(parent)
{
    // Asks only while the shared history is empty, so reopening the settings does not load a
    // filled one again.
    if (!coinHistory->count()) coinHistory->getcoin_history(true);
}

bool SettingScreenState::isStaffDevice()
{
    return PrefUtils::isStaffDevice();
}

bool SettingScreenState::isOperator()
{
    // "7, 12,," gives "7" and "12". Whole ids are compared, and an empty user id matches none.
    const QStringList ids = Deployment::text(u"operatorIds"_s).remove(u' ').split(u',', Qt::SkipEmptyParts);
    return ids.contains(liveChannel->userId());
}

QString SettingScreenState::programVersion() const
{
    return m_packageInfo.appName + u' ' + m_packageInfo.version;
}

static QCoro::Task<bool> requestDeletion()
{
    const Loading loading = dialogs::showLoading();
    co_return co_await authProvider->login(AuthProvider::AccountDelete, PrefUtils::getMobile(),
                                           PrefUtils::getcountry());
}

// The server has no call that deletes an account, and the user must not believe that it is gone.
static QCoro::Task<void> askAndDelete()
{
    const QVariant answer =
        co_await dialogs::childPopup(u"Alertbottomsheet"_s, {{u"warning"_s, wordsOfLoss()}});
    // An answer without a value reads as false, so nothing is requested.
    if (!answer.toBool()) co_return;
    if (co_await requestDeletion()) dialogs::childPopup(u"AccountKeptSheet"_s);
}

void SettingScreenState::deleteAccount()
{
    askAndDelete();
}
