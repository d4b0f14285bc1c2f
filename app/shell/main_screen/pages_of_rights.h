#pragma once
#include <QObject>

// Closes the page or sheet of an entry when this device loses the right to it.
void closePagesWithTheirRight(QObject *mainScreen);
