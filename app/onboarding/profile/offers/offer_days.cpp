/*
 * Reckons the range of days for a date picker and brings the wished day into it.
 */
#include "onboarding/profile/offers/offer_days.h"

static OfferDays from(QDate first, QDate wished)
{
    // clamp() needs first <= last, so a first day after 2030-01-01 becomes the last one too.
    const QDate last = std::max(QDate(2030, 1, 1), first);
    return {first, std::clamp(wished, first, last), last};
}

OfferDays OfferDays::forStart(const QDateTime &now, QDate start)
{
    return from(now.date(), start.isValid() ? start : now.date());
}

OfferDays OfferDays::forEnd(const QDateTime &now, QDate start, QDate end)
{
    return from(start.isValid() ? start : now.date(),
                end.isValid() ? end : now.addSecs(7 * 24 * 3600).date());
}
