#pragma once
#include <QString>

class OpenPage;

// Opens the page of a bill that was saved or paid a moment ago, which then prints it or collects its amount.
// The payment mode is the method's id.
void openJustSavedBill(const QString &billId, int paymentMode, double amountDue);

bool isJustSavedBillOnTop();
bool isOfJustSavedBill(const OpenPage *page); // its page, or what was opened from there

// Those that were opened so. Else a day's sales would pile up.
void closeEarlierSavedBills();
