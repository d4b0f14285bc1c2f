/*
 * Lets the user choose an offer's dates, times and banner, and turns the dates and times into
 * text. Each pick opens a bottom sheet or the file picker, waits, and on a result writes the
 * member and emits changed(); a dismissed sheet leaves everything as it was. OfferDays sets the
 * bounds that the date sheets get.
 */
#include "onboarding/profile/offers/business_addoffer_state.h"
#include "core/translation_provider.h"
#include "core/translation_service.h"
#include "dialogs/dialogs.h"
#include "dialogs/messages.h"
#include <QLocale>

using namespace Qt::StringLiterals;

// The other wishes keep their defaults: one picture, neither re-encoded nor scaled, only checked
// for its size.
BusinessAddofferState::BusinessAddofferState(QObject *parent)
    : QObject(parent),
      m_picker({.tooLarge = [] { Util::showSnackBar(qsTr("bannertoolarge")); }})
{
}

QStringList BusinessAddofferState::discountTypes()
{
    return {QT_TR_NOOP("offertypenone"),     QT_TR_NOOP("offertypepercentage"),
            QT_TR_NOOP("offertypeamount"),   QT_TR_NOOP("offertypebanner"),
            QT_TR_NOOP("offertypefreeitem"), QT_TR_NOOP("offertypetwoforone")};
}

bool BusinessAddofferState::hasDiscount() const
{
    return m_discountType != "offertypebanner"_L1;
}

void BusinessAddofferState::pickStartDate()
{
    // The bounds are reckoned anew at each opening, so today is the first day even if the page has
    // stood open overnight.
    pickDate(&m_startDate, OfferDays::forStart(QDateTime::currentDateTime(), m_startDate));
}

void BusinessAddofferState::pickEndDate()
{
    // The chosen start is the first day offered here, so the end can't be picked before it.
    pickDate(&m_endDate, OfferDays::forEnd(QDateTime::currentDateTime(), m_startDate, m_endDate));
}

void BusinessAddofferState::pickBannerImage()
{
    // Capturing this is sound because the picker is our member and calls nothing back once it is
    // destroyed.
    m_picker.pick([this](const QString &file) {
        m_bannerImage = file;
        Q_EMIT changed();
        // One banner is enough, so the picker is told to stop.
        return false;
    });
}

QString BusinessAddofferState::formatDate(QDate day)
{
    return day.isValid() ? day.toString(u"dd-MM-yyyy") : qsTr("offerdate");
}

QString BusinessAddofferState::formatTime(QTime time)
{
    if (!time.isValid()) return qsTr("offertime");
    // The default locale decides between 12 and 24 hours, and the current language how the time is
    // written. An "a" in the format stands for the AM/PM mark, as in "h:mm AP".
    const bool hasTwelveHours =
        QLocale().timeFormat(QLocale::ShortFormat).contains(u'a', Qt::CaseInsensitive);
    return QLocale(translationProvider->currentLang()).toString(time, hasTwelveHours ? u"h:mm AP" : u"HH:mm");
}

QCoro::Task<void> BusinessAddofferState::pickDate(QDate *day, OfferDays offered)
{
    const QPointer self = this;
    const QVariant picked = co_await dialogs::childbottomsheet(
        u"DatePicker"_s, {{u"date"_s, offered.initial.toString(Qt::ISODate)},
                          {u"firstDate"_s, offered.first.toString(Qt::ISODate)},
                          {u"lastDate"_s, offered.last.toString(Qt::ISODate)}});
    // The order matters: `day` points into this object, so it may be written only after self is
    // known to be alive.
    if (!self || !picked.isValid()) co_return;
    *day = picked.toDate();
    Q_EMIT changed();
}

QCoro::Task<void> BusinessAddofferState::pickTime(QTime *time)
{
    const QPointer self = this;
    // Opens at the current time if none is chosen yet.
    const QTime initial = time->isValid() ? *time : QTime::currentTime();
    const QVariant picked =
        co_await dialogs::childbottomsheet(u"TimePicker"_s, {{u"time"_s, initial.toString(u"HH:mm")}});
    if (!self || !picked.isValid()) co_return;
    *time = picked.toTime();
    Q_EMIT changed();
}
