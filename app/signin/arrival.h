#pragma once
#include <QCoroTask>

// The pages with which something new begins. Each takes the place of all that was open, so that nothing
// beneath it can be seen or reached.
namespace Arrival {
void atMainScreen();
void atLogin();

// Asks the server whether this version of the program may still be used. If not, its user arrives only at the
// page that says so, now and until the program ends.
QCoro::Task<void> checkVersion();
bool isAtUpdate(); // the user sees that page
} // namespace Arrival
