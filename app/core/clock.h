#pragma once
#include <QtGlobal>

// Milliseconds that only go forward, for rules such as "not twice within 600 ms". A test sets the hand
// itself.
class Clock {
public:
    static qint64 now();
    static void stopAt(qint64 time);
    static void run();
};
