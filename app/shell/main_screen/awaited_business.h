#pragma once
#include <QObject>

// Another till may register the account's first business, and the operator approve it: nobody tells this
// device. So it asks for as long as it has no active business, and opens the home when one has come.
void awaitActiveBusiness(QObject *mainScreen);
