#pragma once
#include <QString>
#include <functional>

class QQuickWindow;

// A sheet, an open list or a wait lies over the page, which gets no codes then.
bool isPageCovered(const QQuickWindow *window);
// Tells the user why a code is refused, or to finish what is open. A number that he types right behind it
// here says how many came, and reaches no field: see HandScanner.
void refuseScan(const QString &code, const QString &why = {});
int refusedScans(); // so far
void refuseKeys();  // tells him that the code was none, but keys to work the program with

// What can't be taken is named, where the shop knows it: who scans doesn't look at codes.
QString scannedThing(const QString &code);
void nameScannedThings(std::function<QString(const QString &code)> nameOf); // empty: it is unknown
