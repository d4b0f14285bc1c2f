#pragma once
#include "server/record.h"
#include <QtQml/qqmlregistration.h>

// A device on which the account is signed in.
struct LinkedDeviceDatum : Record<LinkedDeviceDatum> {
    Q_GADGET
    QML_VALUE_TYPE(linkedDeviceDatum)
    Q_PROPERTY(int deviceId MEMBER id CONSTANT)
    Q_PROPERTY(QString title READ title CONSTANT)
    Q_PROPERTY(QString systemIcon READ systemIcon CONSTANT)
    Q_PROPERTY(QString lastActive READ lastActive CONSTANT)
    Q_PROPERTY(QString address MEMBER address CONSTANT)
public:
    enum Type { SignedInByOtp = 1, LinkedByQr = 2 };

    int id = 0;
    QString name;
    QString deviceos;
    QString address;
    int deviceType = 0;
    QDateTime dateTime; // when it was last active

    void fields(Fields &json)
    {
        json.required("id", id);
        json("name", name);
        json("deviceos", deviceos);
        json("address", address);
        json("device_type", deviceType);
        json("date_time", dateTime);
    }
    bool operator==(const LinkedDeviceDatum &) const = default;

    QString nameOrSystem() const { return name.isEmpty() ? deviceos : name; }
    QString title() const;
    QString systemIcon() const;
    QString lastActive() const;
};

// Today's hour, "Yesterday", a weekday or a date; "—" without a time.
QString formatLastActive(const QDateTime &time, const QDateTime &now);
