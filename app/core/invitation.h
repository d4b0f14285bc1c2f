#pragma once
#include <QString>

namespace Appconst {
QString invite(const QString &referralCode); // the text that invites others to the program
}

namespace utils {
bool Qeltshare(); // passes the invitation on; false where the desktop can't
}
