#pragma once
#include <QCoroTask>

// What the waiter is asked before a change of the floor, and then that change. A table stands for its group.
QCoro::Task<int> askToAddGuest(int tableId); // his id; 0: none, as far as is known
QCoro::Task<void> askToMerge(int tableId);
QCoro::Task<void> askToUnmerge(int tableId);
