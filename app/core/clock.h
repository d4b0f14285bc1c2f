#pragma once
#include <QtGlobal>
#include <functional>

// Milliseconds that only go forward, for rules such as "not twice within 600 ms". A test sets the hand
// itself.
class Clock {
public:
    static qint64 now();
    static void after(qint64 time,
                      std::function<void()> work); // on a stopped clock, when its hand is set there
    static void stopAt(qint64 time);
    static void run();
};
