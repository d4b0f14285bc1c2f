#pragma once
#include "business/add_busines_provider.h"
#include "testing/sign_in.h"
#include "testing/stand_in_server.h"

// A new session of the owner on the server's start data, with this business selected and nothing of it
// loaded.
[[nodiscard]] inline bool openFreshShop(StandInServer &server, int businessId)
{
    endSession();
    server.control(QStringLiteral("reset"));
    if (!signIn() || !await(business->MyBusineesList())) return false;
    business->setSelectedBusiness(businessId);
    return true;
}
