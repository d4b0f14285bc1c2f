#pragma once
#include <QString>

namespace Appconst {
QString invite(const QString &referralCode); // the text that invites others to the program
}
