#pragma once
#include "bills/bill_type.h"
#include "server/record.h"

// What the server tells of a saved bill both in a list and by itself.
struct BillHead {
    Q_GADGET
    Q_PROPERTY(int id MEMBER id CONSTANT)
    Q_PROPERTY(QString invoiceId MEMBER invoiceId CONSTANT)
    Q_PROPERTY(QString orderId MEMBER orderId CONSTANT)
    Q_PROPERTY(QDate invoiceDate MEMBER invoiceDate CONSTANT)
    Q_PROPERTY(QString status MEMBER status CONSTANT)
    Q_PROPERTY(QString paymentStatus MEMBER paymentStatus CONSTANT)
    Q_PROPERTY(int partyId MEMBER partyId CONSTANT)
    Q_PROPERTY(QString partyName MEMBER partyName CONSTANT)
    Q_PROPERTY(QString contactNumber MEMBER contactNumber CONSTANT)
public:
    int id = 0;
    QString invoiceId; // the number with its prefix: "INV-57"
    QString orderId;
    BillType billType = BillType::Sale;
    QDate invoiceDate;
    QString status; // "1" published, "2" draft, "3" cancelled; in a party's list "1" is paid and "2" due
    QString paymentStatus;

    std::optional<double> totalAmount;
    std::optional<double> paidAmount;
    std::optional<double> receivedAmount;
    std::optional<double> dueAmount;
    std::optional<double> balanceDueAmount;

    int bussinessId = 0;
    QString bussinessName;

    int partyId = 0; // 0: a walk-in customer
    QString partyName;
    QString contactNumber;
    QString gstNumber;

    bool isCancelled() const { return status == u"3"; }

    void reckonBalance(); // if the server has left it out
    void fields(Fields &json);
    bool operator==(const BillHead &) const = default;
};
