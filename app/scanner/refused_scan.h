#pragma once
#include <QString>

class QQuickWindow;

// A sheet, an open list or a wait lies over the page, which gets no codes then.
bool isPageCovered(const QQuickWindow *window);
void refuseScan(const QString &code); // tells the user to finish what is open
void refuseKeys();                    // tells him that the code was none, but keys to work the program with
