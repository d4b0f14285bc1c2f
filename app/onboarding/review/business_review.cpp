#include "onboarding/review/business_review.h"
#include <QLocale>

QString BusinessReview::submittedOn() const
{
    return QLocale::c().toString(m_business.createdAt.toLocalTime(), u"dd MMM yyyy");
}
