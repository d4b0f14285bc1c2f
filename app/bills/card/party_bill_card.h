#pragma once
#include <QDate>
#include <QObject>
#include <QtQml/qqmlregistration.h>

struct InvoiceBill;

QString dayOnCard(QDate day); // "07/03/2025", or a dash for none

// What the card of a bill says among those of its party, where its status tells the money side.
struct PartyBillCard {
    Q_GADGET
    QML_VALUE_TYPE(partyBillCard)
    Q_PROPERTY(int billId MEMBER billId CONSTANT)
    Q_PROPERTY(QString key MEMBER key CONSTANT)
    Q_PROPERTY(QString number MEMBER number CONSTANT)
    Q_PROPERTY(QString secondNumber MEMBER secondNumber CONSTANT)
    Q_PROPERTY(QString walkInCustomer MEMBER walkInCustomer CONSTANT)
    Q_PROPERTY(QString date MEMBER date CONSTANT)
    Q_PROPERTY(QString total MEMBER total CONSTANT)
    Q_PROPERTY(QString due MEMBER due CONSTANT)
    Q_PROPERTY(QString received MEMBER received CONSTANT)
    Q_PROPERTY(bool isOwedByShop MEMBER isOwedByShop CONSTANT)
    Q_PROPERTY(bool isPaid MEMBER isPaid CONSTANT)
    Q_PROPERTY(bool isDue MEMBER isDue CONSTANT)
    Q_PROPERTY(bool canBePaid MEMBER canBePaid CONSTANT)
public:
    static PartyBillCard of(const InvoiceBill &bill);

    int billId = 0;
    QString key; // opens the bill
    QString number;
    QString secondNumber; // empty: it has only one
    QString walkInCustomer;
    QString date;
    QString total;
    QString due;      // empty: nothing is
    QString received; // or paid out
    bool isOwedByShop = false;
    bool isPaid = false;
    bool isDue = false;
    bool canBePaid = false; // a table's bill is settled at its table
};
