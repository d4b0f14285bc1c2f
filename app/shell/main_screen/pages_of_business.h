#pragma once
#include <QObject>

// Closes what was opened for one business when another is selected, by the user, by changed rights or by a
// reloaded list. Else an open bill or form would save one shop's values into the other.
void closePagesWithTheirBusiness(QObject *mainScreen);
