#pragma once
#include <QtGlobal>
#include <functional>

// Milliseconds that only go forward, for rules such as "not twice within 600 ms". A test sets the hand
// itself.
class Clock {
public:
    static qint64 now();
    static void after(qint64 time, std::function<void()> work); // a stopped clock has to be set there
    static void stopAt(qint64 time);
    static void run();
};
