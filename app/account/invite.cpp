#include "account/invite.h"
#include "components/files/share.h"
#include "core/invitation.h"
#include "core/storage/pref_utils.h"

void utils::Qeltshare()
{
    Share::open(Appconst::invite(PrefUtils::getreferralcode()));
}
