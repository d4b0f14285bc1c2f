#pragma once
#include <QtGlobal>

// One article that comes again and again: the next number says how many there are beyond those `counted`.
template <typename Place>
struct InRow {
    Place place = {};
    qint64 counted = 0, now = 0;

    void follow(const Place &latest) // others end the row
    {
        if (latest != place) *this = {latest};
    }
    qint64 before(qint64 all) const { return now == all - 1 ? counted : all - 1; } // one more has come
};
