#pragma once
#include "restaurant/records/table_guest.h"
#include <QCoroTask>

bool isBillToBeRequested(const TableGuest &guest); // else it is settled; by the settings as last loaded

// Requests a guest's bill from the counter, or settles it in cash, after a question: nothing takes it back.
// Not while he has unsent lines. A screen has a TableBillButton for it.
QCoro::Task<void> settleTableBill(int guestId);
