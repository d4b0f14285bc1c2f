#pragma once
#include <QString>
#include <functional>

class QQuickWindow;

// A sheet, an open list or a wait lies over the page, which gets no codes then.
bool isPageCovered(const QQuickWindow *window);
void refuseScan(const QString &code); // tells the user to finish what is open
void refuseKeys();                    // tells him that the code was none, but keys to work the program with

// What can't be taken is named, where the shop knows it: who scans doesn't look at codes.
QString scannedThing(const QString &code);
void nameScannedThings(std::function<QString(const QString &code)> nameOf); // empty: it is unknown
