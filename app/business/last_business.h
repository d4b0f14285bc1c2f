#pragma once
#include "core/pages/answer.h"

struct MybusinessDatum;

// The business in which this device last worked, also in its last run. Whoever loses it has to know that
// before he goes on in another.
namespace LastBusiness {
int id(); // 0: there was none
void remember(const MybusinessDatum &business, bool mayWorkThere);
void forget();

// The user has chosen to look at one in which this device may not work. It stays there until he chooses anew.
void visit(int id);
bool isVisited(int id);

bool isLost(const MybusinessDatum &next);
Answer tellLoss(const MybusinessDatum &next, bool mayWorkThere); // given when the user has seen it
} // namespace LastBusiness
