/*
 * Gives QML the phone and email of a business record: QML sets the record, and both are read from
 * it anew after each changed().
 */
#pragma once
#include "business/mybusiness_datum.h"

// What the record of a business says about reaching it.
class BusinessBasicsState : public QObject {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(MybusinessDatum business MEMBER m_business NOTIFY changed)
    Q_PROPERTY(QString phone READ phone NOTIFY changed)
    Q_PROPERTY(QString email READ email NOTIFY changed)
public:
    using QObject::QObject;

    QString phone() const;
    QString email() const { return m_business.bussinessEmails; }

Q_SIGNALS:
    void changed();

private:
    MybusinessDatum m_business;
};
