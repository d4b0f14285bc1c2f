#pragma once
#include "business/business_change.h"

// Ends a guest's order. Paid, in cash: he leaves the floor and his bill opens. Else the bill is requested: he
// stays, and it is printed at the counter.
QCoro::Task<ChangeOutcome> Kitchensettlebill(int guestId, int sessionId, bool paid);

// All that shows a table's bill, the pending ones too.
void reloadFloorAndBills();
