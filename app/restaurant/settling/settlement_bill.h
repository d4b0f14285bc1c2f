#pragma once
#include "server/record.h"

// A bill that was requested at a table and waits for its money.
struct SettlementBill : Record<SettlementBill> {
    Q_GADGET
    Q_PROPERTY(QString orderId MEMBER orderId CONSTANT)
    Q_PROPERTY(int bussinessId MEMBER bussinessId CONSTANT)
    Q_PROPERTY(bool hasInvoice READ hasInvoice CONSTANT)
    Q_PROPERTY(QString invoiceNo READ invoiceNo CONSTANT)
    Q_PROPERTY(QString tableName READ tableName CONSTANT)
    Q_PROPERTY(QString paymentStatus MEMBER paymentStatus CONSTANT)
    Q_PROPERTY(double totalValue MEMBER totalValue CONSTANT)
    Q_PROPERTY(double paidValue MEMBER paidValue CONSTANT)
    Q_PROPERTY(double balanceDueValue MEMBER balanceDueValue CONSTANT)
public:
    struct SettlementExtraData : Record<SettlementExtraData> {
        QString tableName;

        void fields(Fields &json) { json("table_name", tableName); }
        bool operator==(const SettlementExtraData &) const = default;
    };

    int id = 0;
    QString orderId;
    int bussinessId = 0;
    QString invoicePrefix;
    QString invoiceId; // empty: the order has no invoice yet
    QString paymentStatus;
    double totalValue = 0;
    double paidValue = 0;
    double balanceDueValue = 0;
    SettlementExtraData extraData;

    bool hasInvoice() const { return !invoiceId.isEmpty(); }
    QString invoiceNo() const { return invoicePrefix + invoiceId; }
    QString tableName() const { return extraData.tableName; }

    void fields(Fields &json);
    bool operator==(const SettlementBill &) const = default;
};
