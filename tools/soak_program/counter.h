#pragma once
#include "till.h"

// One sale, until it is saved, and what its customer then owes.
QCoro::Task<void> sellAtTheCounter(Till *till, Dice dice, QString mark);

// Sends a sale twice without a word, to see whether that is noticed.
QCoro::Task<void> sendTwice(Till *till, Dice dice, QString mark);
