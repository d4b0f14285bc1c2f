#pragma once
#include "business/business_change.h"

// Ends a guest's order. Paid, in cash: he leaves the floor and his bill opens. Else the bill is requested: he
// stays, and it is printed at the counter. Without a clear answer his bill tells what has been done.
QCoro::Task<ChangeOutcome> Kitchensettlebill(int guestId, int sessionId, bool paid);

// Whether nothing has ended a guest's order yet. If a call to that end is in doubt, his bill is read once
// more; where it was done after all, everything follows as after its answer.
QCoro::Task<bool> isOrderOpen(int guestId);

// All that shows a table's bill, the pending ones too.
void reloadFloorAndBills();
