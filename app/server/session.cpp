#include "server/session.h"
#include "core/storage/pref_utils.h"
#include "server/record.h"
#include "server/sent_note.h"
#include <vector>

static std::vector<std::function<void()>> arrivals;
static std::vector<std::function<void()>> continuations;
static std::vector<std::function<void()>> endings;
static std::vector<std::function<void()>> removals;
static std::function<void()> settleDoubt = [] {};
static int ended = 0;
static QString lastReason;

// A session that ended by itself has left its preferences. They stay for the owner who comes back; a linked
// device may be another person's each time.
static bool leftByAnother(const Session::SignIn &account)
{
    const QString last = PrefUtils::getUserId();
    return !last.isEmpty() &&
           (last != account.userId || PrefUtils::isStaffDevice() || account.isLinkedDevice);
}

static void removeAccount()
{
    PrefUtils::clearAccount();
    for (const auto &remove : removals)
        remove();
}

static void emptyMemory()
{
    ++ended;
    PrefUtils::set_last_delete_sync();
    for (const auto &empty : endings)
        empty();
}

Session::SignIn Session::SignIn::fromJson(const QJsonObject &account)
{
    const auto text = [&account](const char *key) {
        return reading::value<QString>(account[QLatin1String(key)]);
    };
    return {
        .token = text("token"),
        .userId = text("id"),
        .mobile = text("mobile_no"),
        .deviceId = text("device_id"),
        .username = text("user_name"),
        .userImage = text("profile_photo"),
        .about = text("about"),
        .referralCode = text("referral_code"),
    };
}

bool Session::begin(const SignIn &account)
{
    if (account.token.isEmpty() || account.userId.isEmpty()) return false;
    SentNote::removeAllBut(account.userId);
    if (leftByAnother(account)) {
        removeAccount();
        emptyMemory();
    } else if (isOpen()) {
        PrefUtils::setToken({});
        emptyMemory();
    }

    lastReason.clear();
    PrefUtils::setToken(account.token);
    PrefUtils::setUserId(account.userId);
    PrefUtils::setMobile(account.mobile);
    PrefUtils::setcountry();
    PrefUtils::setdeviceId(account.deviceId);
    PrefUtils::setusername(account.username);
    PrefUtils::setUserImage(account.userImage);
    if (!account.about.isNull()) PrefUtils::setUserAbout(account.about);
    if (!account.referralCode.isEmpty()) PrefUtils::setreferralcode(account.referralCode);
    if (account.isLinkedDevice) PrefUtils::setType();

    for (const auto &arrive : arrivals)
        arrive();
    return true;
}

void Session::end(const QString &reason)
{
    lastReason = reason;
    if (reason.isEmpty()) { // the user's own doing
        SentNote::removeAll();
        removeAccount();
        PrefUtils::clearPrefs();
    }
    PrefUtils::setToken({});
    emptyMemory();
}

void Session::endFromElsewhere()
{
    lastReason = QT_TR_NOOP("loggedoutelsewhere");
    SentNote::removeAll();
    removeAccount();
    emptyMemory();
}

QString Session::reasonOfEnd()
{
    return lastReason;
}

void Session::onBegin(std::function<void()> arrive)
{
    arrivals.push_back(std::move(arrive));
}

void Session::onEnd(std::function<void()> empty)
{
    endings.push_back(std::move(empty));
}

void Session::onRemoval(std::function<void()> remove)
{
    removals.push_back(std::move(remove));
}

void Session::onReady(std::function<void()> goOn)
{
    continuations.push_back(std::move(goOn));
}

void Session::ready()
{
    for (const auto &goOn : continuations)
        goOn();
}

void Session::doubt()
{
    if (isOpen()) settleDoubt();
}

void Session::onDoubt(std::function<void()> ask)
{
    settleDoubt = std::move(ask);
}

bool Session::isOpen()
{
    return !PrefUtils::getToken().isEmpty();
}

int Session::number()
{
    return ended;
}
