#pragma once
#include "core/pages/answer.h"
#include <optional>

// The copies of one bill in this run, whatever page they were asked for on: the one that prints by itself and
// the one that its user asks for meanwhile are the same.
struct BillCopies {
    static BillCopies &of(int billId);
    static int latest(); // the number of the newest copy of any bill

    void add();

    int newest = 0;                 // its number; 0: there is none
    int wished = 0;                 // by users, and on their way
    std::optional<Answer> byItself; // whether that one is handed over, while it prints
};
