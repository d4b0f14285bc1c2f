#pragma once
#include "navigation/kept_keys.h"
#include <QCoroTask>

class QQuickItem;

// Where a number right after a code is how many came: the picker's search, the button for more items, or the
// sheet of batches. Null: the keyboard is elsewhere.
QQuickItem *countField();

// Types there what was typed behind a code that had to wait. Where the keyboard is
// elsewhere, it is dropped.
QCoro::Task<void> typeBehindCode(KeptKeys typed);
