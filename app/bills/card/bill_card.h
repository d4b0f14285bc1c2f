#pragma once
#include <QObject>
#include <QtQml/qqmlregistration.h>

struct InvoiceBill;

// What the card of a bill says.
struct BillCard {
    Q_GADGET
    QML_VALUE_TYPE(billCard)
    Q_PROPERTY(QString orderId MEMBER orderId CONSTANT)
    Q_PROPERTY(QString number MEMBER number CONSTANT)
    Q_PROPERTY(QString name MEMBER name CONSTANT)
    Q_PROPERTY(QString contactNumber MEMBER contactNumber CONSTANT)
    Q_PROPERTY(QString date MEMBER date CONSTANT)
    Q_PROPERTY(QString total MEMBER total CONSTANT)
    Q_PROPERTY(QString due MEMBER due CONSTANT)
    Q_PROPERTY(bool isReturn MEMBER isReturn CONSTANT)
    Q_PROPERTY(bool isOwedByShop MEMBER isOwedByShop CONSTANT)
    Q_PROPERTY(bool isPublished MEMBER isPublished CONSTANT)
    Q_PROPERTY(bool isDraft MEMBER isDraft CONSTANT)
    Q_PROPERTY(bool isCancel MEMBER isCancel CONSTANT)
public:
    static BillCard of(const InvoiceBill &bill);

    QString orderId;
    QString number;
    QString name; // the party's first; empty: a walk-in customer
    QString contactNumber;
    QString date;
    QString total;
    QString due; // empty: nothing is
    bool isReturn = false;
    bool isOwedByShop = false;
    bool isPublished = false;
    bool isDraft = false;
    bool isCancel = false;
};
