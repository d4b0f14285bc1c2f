#pragma once
#include "server/api.h"
#include "server/session.h"
#include "testing/testing.h"

// Signs in at the stand-in server; without a number, as the owner of the shops in its start data.
[[nodiscard]] inline bool signIn(const QString &mobile = QStringLiteral("9876543210"))
{
    const FormData form{{"country_code", "+91"}, {"mobile_no", mobile}, {"otp", "123456"}};
    const Reply reply = await(Api::formdatarequest("Verify otp", HttpMethod::post, "auth/verifyotp", form));
    return Session::begin(Session::SignIn::fromJson(reply.body()[u"results"].toObject()));
}
