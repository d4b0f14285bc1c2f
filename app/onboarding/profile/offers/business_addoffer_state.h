/*
 * Offers the choices for an offer to QML. Dates and times go out as display text, with a
 * placeholder until they are chosen, and are set through the pick methods rather than written as
 * properties. The type of discount and the banner can also be written directly. One signal serves
 * all properties, so each change makes QML read them all again.
 */
#pragma once
#include "onboarding/profile/offers/offer_days.h"
#include "onboarding/profile/photos/limited_picker.h"

// What is chosen for an offer: its kind of discount, when it holds, and its banner.
class BusinessAddofferState : public QObject {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(QStringList discountTypes READ discountTypes CONSTANT) // keys of texts
    Q_PROPERTY(QString discountType MEMBER m_discountType NOTIFY changed)
    Q_PROPERTY(bool hasDiscount READ hasDiscount NOTIFY changed)
    Q_PROPERTY(QString startDate READ startDate NOTIFY changed)
    Q_PROPERTY(QString startTime READ startTime NOTIFY changed)
    Q_PROPERTY(QString endDate READ endDate NOTIFY changed)
    Q_PROPERTY(QString endTime READ endTime NOTIFY changed)
    Q_PROPERTY(QString bannerImage MEMBER m_bannerImage NOTIFY changed) // its file; empty: none
public:
    explicit BusinessAddofferState(QObject *parent = nullptr);

    static QStringList discountTypes();
    bool hasDiscount() const;
    QString startDate() const { return formatDate(m_startDate); }
    QString startTime() const { return formatTime(m_startTime); }
    QString endDate() const { return formatDate(m_endDate); }
    QString endTime() const { return formatTime(m_endTime); }

    Q_INVOKABLE void pickStartDate();
    Q_INVOKABLE void pickEndDate();
    // The task is not awaited: the call returns once the sheet is waiting, and the result arrives
    // later through changed().
    Q_INVOKABLE void pickStartTime() { pickTime(&m_startTime); }
    Q_INVOKABLE void pickEndTime() { pickTime(&m_endTime); }
    Q_INVOKABLE void pickBannerImage();

Q_SIGNALS:
    void changed();

private:
    static QString formatDate(QDate day);
    static QString formatTime(QTime time);
    // `day` must point to a member of this object, since the check after the wait covers only this
    // object's life. The same holds for pickTime().
    QCoro::Task<void> pickDate(QDate *day, OfferDays offered);
    QCoro::Task<void> pickTime(QTime *time);

    QString m_discountType = discountTypes().first();
    // An invalid date or time means that none is chosen yet.
    QDate m_startDate;
    QTime m_startTime;
    QDate m_endDate;
    QTime m_endTime;
    QString m_bannerImage;
    LimitedPicker m_picker;
};
