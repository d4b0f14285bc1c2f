#pragma once
#include <QCoroTask>

// Prints a page of the chosen size through the system's print dialog.
QCoro::Task<void> printTestPage();
