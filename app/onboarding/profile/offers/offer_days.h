#pragma once
#include <QDateTime>

// The days that a picker offers for an offer's start or end, and the one on which it opens. Always
// first <= initial <= last. A day that is not chosen yet is an invalid one.
struct OfferDays {
    QDate first;
    QDate initial;
    QDate last;

    static OfferDays forStart(const QDateTime &now, QDate start);
    static OfferDays forEnd(const QDateTime &now, QDate start, QDate end);
};
