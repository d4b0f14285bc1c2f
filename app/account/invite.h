#pragma once

namespace utils {
void Qeltshare(); // lets the user pass on the invitation with their referral code
}
