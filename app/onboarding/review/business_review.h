#pragma once
#include "business/mybusiness_datum.h"

// Where a business stands that may not sell.
class BusinessReview : public QObject {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(MybusinessDatum business MEMBER m_business NOTIFY changed)
    Q_PROPERTY(bool isSuspended READ isSuspended NOTIFY changed)
    Q_PROPERTY(QString submittedOn READ submittedOn NOTIFY changed)
public:
    using QObject::QObject;

    enum StepStatus { Done, Active, Pending };
    Q_ENUM(StepStatus)

    bool isSuspended() const { return m_business.status == MybusinessDatum::Suspended; }
    QString submittedOn() const; // empty: the record does not say

Q_SIGNALS:
    void changed();

private:
    MybusinessDatum m_business;
};
