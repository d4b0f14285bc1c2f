#pragma once
#include "onboarding/profile/awards/award.h"

// The server has no place for awards: they lie on this device, with copies of their photos, in a folder for
// each business.
namespace awardStore {
QList<Award> read(int business);

// Gives the awards as they are kept now, their photos being the copies. None: what was there has stayed.
std::optional<QList<Award>> write(int business, QList<Award> awards);

void removeAll();
} // namespace awardStore
