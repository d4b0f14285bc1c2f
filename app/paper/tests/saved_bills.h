#pragma once
#include "paper/tests/test_bills.h"

// The test bills, and bills as the stand-in server has reckoned and sent them.
QStringList allBillNames();
BillOnPaper paperOf(const QString &name, bool showGst);
