/*
 * Shows the points and the reward from the shared coin history, asks for that history when the
 * page opens, and signals a change whenever its state does. The code for friends comes from the
 * live channel.
 */
#include "settings/invite/shareand_invite_state.h"
#include "account/coin_history.h"
#include "account/invite.h"
#include "core/translation_service.h"
#include "dialogs/messages.h"
#include "server/live/chat_user_list_provider.h"
#include <QClipboard>
#include <QGuiApplication>

ShareandInviteState::ShareandInviteState(QObject *parent) : QObject(parent)
{
    connect(&appContainer.read(coinHistory), &ListLoader::stateChanged, this, &ShareandInviteState::changed);
    coinHistory->getcoin_history(false); // a friend may have joined meanwhile
}

QString ShareandInviteState::balance()
{
    // English grouping, whatever the device's language.
    return QLocale(QLocale::English, QLocale::UnitedStates).toString(coinHistory->coinBalance());
}

int ShareandInviteState::reward()
{
    const auto &reply = coinHistory->coinHistoryModel();
    // It is 10 until a reply that names an amount has come.
    return (reply ? reply->referCoinBalance : std::nullopt).value_or(10);
}

void ShareandInviteState::copyReferralCode()
{
    QGuiApplication::clipboard()->setText(liveChannel->referralCode());
    Util::showSnackBar(qsTr("referralcodecopied"));
}

void ShareandInviteState::share()
{
    utils::Qeltshare();
}
