#pragma once
#include <QElapsedTimer>
#include <algorithm>
#include <cstdio>
#include <vector>

inline double median(std::vector<double> values)
{
    std::ranges::sort(values);
    return values[values.size() / 2];
}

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
    return median(times);
}

template <typename Work>
double timeOf(Work work, int rounds = 15)
{
    return timeAfter([] {}, work, rounds);
}

// A time says nothing on another computer; its ratio to one of the same run does.
inline void printRatio(const char *what, double measured, double comparedWith, double aim = 0)
{
    const double ratio = measured / comparedWith;
    std::printf("%s: %.2f", what, ratio);
    if (aim > 0) std::printf(" (aim %.2f%s)", aim, ratio > aim ? ", missed" : "");
    std::printf("\n");
    std::fflush(stdout); // the next may take minutes
}
