#pragma once
#include <QList>
#include <algorithm>

// Rows that follow each other.
struct Run {
    int first = 0;
    int last = -1;

    int count() const { return last - first + 1; }
};

inline QList<Run> runsOf(const QList<int> &ascendingRows)
{
    QList<Run> runs;
    for (const int row : ascendingRows) {
        if (runs.isEmpty() || row > runs.last().last + 1) runs.append({row, row});
        runs.last().last = row;
    }
    return runs;
}

// `before` is counted as the list stands now, as models do.
template <typename T>
void moveRun(QList<T> &list, Run run, int before)
{
    const auto begin = list.begin();
    const auto end = begin + run.first + run.count();
    if (before < run.first)
        std::rotate(begin + before, begin + run.first, end);
    else if (before > run.last)
        std::rotate(begin + run.first, end, begin + before);
}
