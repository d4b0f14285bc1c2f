#pragma once
#include "server/record.h"
#include <QtQml/qqmlregistration.h>

// A customer or supplier. What its form types into is not constant.
struct PartyListDatum : Record<PartyListDatum> {
    Q_GADGET
    QML_VALUE_TYPE(partyListDatum)
    Q_PROPERTY(int partyId MEMBER id CONSTANT)
    Q_PROPERTY(QString partyName MEMBER partyName)
    Q_PROPERTY(QString contactNumber MEMBER contactNumber)
    Q_PROPERTY(QString gstNumber MEMBER gstNumber CONSTANT)
    Q_PROPERTY(QString openingBalance MEMBER openingBalance)
    Q_PROPERTY(QString creditLimit MEMBER creditLimit)
    Q_PROPERTY(QString address MEMBER address)
    Q_PROPERTY(QString pincode MEMBER pincode)
    Q_PROPERTY(QString numberAndName READ numberAndName CONSTANT)
public:
    int id = 0;     // 0: the walk-in customer, or one that is not saved yet
    int userId = 0; // of the party's own account, if it has one
    int bussinessId = 0;
    int partyType = 0;
    int status = 0;
    QString partyName;
    QString contactNumber;
    QString gstNumber;
    QString panNumber;
    QString address;
    QString state; // its id
    QString city;
    QString pincode;
    QString contactPersonName;
    QString creditLimit; // these two as the server or the user wrote them
    QString openingBalance;
    QDate birthday;
    QDateTime createdAt;
    QDateTime updatedAt;

    static PartyListDatum walkIn();
    // What was typed in the form, over the party as it is stored by now: see laidOver().
    PartyListDatum onTopOf(const PartyListDatum &stored, const QList<PartyListDatum> &before) const;
    QString numberAndName() const { return QStringLiteral("%1  (%2)").arg(contactNumber, partyName); }

    void fields(Fields &json);
    bool operator==(const PartyListDatum &) const = default;
};
