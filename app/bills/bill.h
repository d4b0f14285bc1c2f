#pragma once
#include "bills/bill_body.h"
#include "bills/bill_head.h"
#include "bills/bill_item.h"

struct ExtraCharge : Record<ExtraCharge> {
    QString chargeName;
    double amount = 0; // without tax; Money::unknown, if the server doesn't tell it
    double gstPct = 0;
    double gstAmount = 0;

    void fields(Fields &json);
};

struct BillGuest : Record<BillGuest> {
    int id = 0;
    int seats = 0;
    QString status;
    QString guestLabel;
    int displayOrder = 0;

    void fields(Fields &json);
    bool operator==(const BillGuest &) const = default;
};

// The table of a restaurant's bill.
struct ExtraData : Record<ExtraData> {
    int id = 0;
    QString tableCode;
    QString tableName;
    int capacity = 0;
    QList<BillGuest> guests;

    void fields(Fields &json);
    bool operator==(const ExtraData &) const = default;
};

// A saved bill with all that is on it: a plain value, which may be copied to another thread.
struct Bill : Record<Bill>, BillHead, BillBody {
    struct Payment : Record<Payment> {
        int id = 0;
        int billId = 0;
        int partyId = 0;
        int bussinessId = 0;
        double amount = 0;
        std::optional<double> totalAmount;
        int paymentModeId = 0;
        QString paymentMode;
        QDate paymentDate;
        QString utr;
        QString remark;
        QString referenceType;
        QString transactionType;
        QString status;
        QString attachment;
        int incomeExpenseCategoryId = 0;
        int expenseGroupId = 0;
        int paidByMemberId = 0;
        QString splitType;
        QDateTime createdAt;
        QDateTime updatedAt;

        void fields(Fields &json);
    };

    bool isOfKnownType = true; // else it counts as a sale, but is not titled as one
    QString dueDate;

    QList<BillItem> billItems; // joined, the lowest tax rate first
    QList<ExtraCharge> extraCharges;
    QList<Payment> payments;
    ExtraData extraData;

    QString panNumber;
    QString address;
    QString partyState;
    QString partyCity;
    QString partyType;
    QString partyUserId; // in the chat
    QString profilePhoto;

    QString bussinessLogo;
    QString bussinessGstNumber;
    QString bussinessState;
    QString bussinessCity;
    QString address1;
    QString address2;
    QString address3;
    QString contactDetails;

    bool isPublished() const { return status == u"1"; }
    bool isDraft() const { return status == u"2"; }
    bool isTableBill() const { return !extraData.tableName.trimmed().isEmpty(); }
    // Else the discount is a percentage of the subtotal.
    bool hasFlatDiscount() const { return discountType.trimmed().compare(u"flat", Qt::CaseInsensitive) == 0; }

    // None also when a line or a charge can't be read: without it the bill would be a wrong one. Totals that
    // the server has left out are reckoned.
    static std::optional<Bill> fromJson(const QJsonObject &json);
    void fields(Fields &json);
    bool operator==(const Bill &) const = delete; // would compare the heads alone
};
