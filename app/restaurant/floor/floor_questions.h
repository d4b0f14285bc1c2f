#pragma once
#include <QCoroTask>

// What the waiter is asked before a change of the floor, and then that change. A table stands for its group.
void askToAddGuest(int tableId);
QCoro::Task<void> askToRemoveGuest(int guestId);
QCoro::Task<void> askToMerge(int tableId);
QCoro::Task<void> askToUnmerge(int tableId);
