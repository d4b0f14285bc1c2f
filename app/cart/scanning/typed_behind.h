#pragma once
class QQuickItem;

// Where a number right after a code is how many came: the picker's search, the button for more items, or the
// sheet of batches. Null: the keyboard is elsewhere.
QQuickItem *countField();
