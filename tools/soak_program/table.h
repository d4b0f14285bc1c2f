#pragma once
#include "till.h"

// A guest from his arrival to his payment, with a few tickets for the kitchen.
QCoro::Task<void> serveAtATable(Till *till, Dice dice, QString label);
