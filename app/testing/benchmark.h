#pragma once
#include <QElapsedTimer>
#include <algorithm>
#include <cstdio>
#include <vector>

// Nanoseconds that some work takes: the median of several rounds, each after a preparation that doesn't
// count.
template <typename Prepare, typename Work>
double timeAfter(Prepare prepare, Work work, int rounds = 15)
{
    std::vector<double> times;
    for (int round = 0; round < rounds; ++round) {
        prepare();
        QElapsedTimer timer;
        timer.start();
        work();
        times.push_back(double(timer.nsecsElapsed()));
    }
    std::ranges::sort(times);
    return times[times.size() / 2];
}

template <typename Work>
double timeOf(Work work, int rounds = 15)
{
    return timeAfter([] {}, work, rounds);
}

// A time says nothing on another computer; its ratio to one of the same run does.
inline void printRatio(const char *what, double measured, double comparedWith)
{
    std::printf("%s: %.2f\n", what, measured / comparedWith);
}
