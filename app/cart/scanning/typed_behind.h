#pragma once
#include <QCoroTask>

class QQuickItem;

// Where a number right after a code is how many came: the picker's search, the button for more items, or the
// sheet of batches. Null: the keyboard is elsewhere.
QQuickItem *countField();

// Types how many came, behind a code that had to wait. Without a countField(), it is dropped.
QCoro::Task<void> typeCount(int count);
