#pragma once
#include <QCoroTask>

class QQuickItem;

// Where a number right after a code is how many came: the picker's search, the button for more items, or the
// sheet of batches. Null: the keyboard is elsewhere.
QQuickItem *countField();

// Types it there, behind a code that had to wait. Where the keyboard is elsewhere, it is dropped.
QCoro::Task<void> typeCount(int count);
