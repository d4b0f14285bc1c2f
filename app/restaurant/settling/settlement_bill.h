#pragma once
#include "bills/bill.h"
#include "restaurant/records/table_bill.h"

// The table of the order, and its guests.
using SettlementExtraData = ExtraData;
using SettlementGuest = BillGuest;

// A bill that was requested at a table and waits for its money.
struct SettlementBill : Record<SettlementBill>, TableBill {
    Q_GADGET
    Q_PROPERTY(QString orderId MEMBER orderId CONSTANT)
    Q_PROPERTY(int bussinessId MEMBER bussinessId CONSTANT)
    Q_PROPERTY(QString invoiceNo READ invoiceNo CONSTANT)
    Q_PROPERTY(QString tableName READ tableName CONSTANT)
    Q_PROPERTY(QString whose READ whose CONSTANT)
    Q_PROPERTY(double balanceDueValue MEMBER balanceDueValue CONSTANT)
    Q_PROPERTY(QVariantMap card READ card CONSTANT)
public:
    int id = 0;
    std::optional<double> totalValue;
    std::optional<double> paidValue;
    double balanceDueValue = 0; // also if nothing tells it: the bill is not offered
    int needSettlement = 0;
    QJsonValue returnStatus;
    QString invoiceNumber;
    QString documentImage;
    SettlementExtraData extraData;

    bool hasInvoice() const { return !invoiceId.isEmpty(); }
    QString invoiceNo() const { return invoicePrefix + invoiceId; }
    QString tableName() const { return extraData.tableName; }
    QString whose() const;    // "Table 1 • Anil"
    QVariantMap card() const; // what a TableBillCard shows

    void fields(Fields &json);
    bool operator==(const SettlementBill &) const = default;
};
