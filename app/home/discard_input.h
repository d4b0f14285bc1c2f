#pragma once
#include <QCoroTask>

// Before open pages are closed for the user: true if none holds unsaved input, or the user gives it up.
QCoro::Task<bool> mayDiscardInput();

// The same before the business is left, or the program: orders of tables outlive their pages, but not that.
QCoro::Task<bool> mayLeaveBusiness();
