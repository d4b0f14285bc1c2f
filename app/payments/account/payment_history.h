#pragma once
#include "business/business_list.h"

// Money that was booked on one bill of a party.
struct PartyPayment : Record<PartyPayment> {
    Q_GADGET
    QML_VALUE_TYPE(partyPayment)
    Q_PROPERTY(QString amountText READ amountText CONSTANT)
    Q_PROPERTY(bool isReceived READ isReceived CONSTANT)
    Q_PROPERTY(QString paymentMode READ shownMode CONSTANT)
    Q_PROPERTY(QString dateText READ dateText CONSTANT)
    Q_PROPERTY(QString orderId MEMBER orderId CONSTANT)
    Q_PROPERTY(QString utr MEMBER utr CONSTANT)
    Q_PROPERTY(QString remark MEMBER remark CONSTANT)
public:
    QString key; // the same only for rows with an id that agree in everything, for pages may overlap
    int id = 0;
    std::optional<double> amount;
    QString transactionType;
    int paymentModeId = 0;
    QString paymentMode; // its name
    QDate paymentDate;
    QString orderId;
    QString utr;
    QString remark;

    bool isReceived() const { return transactionType.isNull() || transactionType == u"credit"; } // else paid
    QString amountText() const;                                                                  // "+₹250.00"
    QString shownMode() const;
    QString dateText() const;

    void fields(Fields &json);
    bool operator==(const PartyPayment &) const = default;
};

// A party's payments, the newest first, a page at a time.
class PaymentHistory : public BusinessList<PartyPayment, &PartyPayment::key> {
public:
    explicit PaymentHistory(int party);
};
