#pragma once
#include "restaurant/records/kitchen_display_bill.h"

// The server calls a guest without a name "Guest - A". On screen that is said in our words, on paper not.
QString titleOfGuest(const QString &label);

// One of the parties at a table, with a bill of its own.
struct TableGuest : Record<TableGuest> {
    Q_GADGET
    QML_VALUE_TYPE(tableGuest)
    Q_PROPERTY(int guestId MEMBER id CONSTANT)
    Q_PROPERTY(QString guestLabel MEMBER guestLabel CONSTANT)
    Q_PROPERTY(int seats MEMBER seats CONSTANT)
    Q_PROPERTY(bool isBillRequested READ isBillRequested CONSTANT)
    Q_PROPERTY(double total READ total CONSTANT)
    Q_PROPERTY(bool hasUnreadLines READ hasUnreadLines CONSTANT)
public:
    int id = 0;
    int sessionId = 0; // by which his tickets and his bill name him
    QString guestLabel;
    int seats = 0;
    QString status;
    std::optional<KitchenDisplayBill> bill; // none before the first ticket
    int businessId = 0;
    int billId = 0;
    int displayOrder = 0;
    QDateTime createdAt;
    QDateTime updatedAt;

    static constexpr QStringView billRequested = u"2";
    QString title() const { return titleOfGuest(guestLabel); }
    QString nameOnPaper() const;
    bool isBillRequested() const { return status == billRequested; }
    bool hasOrder(const QString &orderId) const
    {
        return bill && !orderId.isEmpty() && bill->orderId == orderId;
    }
    QList<KitchenDisplayItem> lines() const { return bill ? bill->items : QList<KitchenDisplayItem>(); }
    double total() const { return bill ? bill->total() : 0; }
    double paid() const { return bill ? bill->receivedAmount : 0; } // a part of it, at the counter
    bool hasUnreadLines() const { return bill && !bill->isWhole; }

    void fields(Fields &json);
    bool operator==(const TableGuest &) const = default;
};

using GuestTest = std::function<bool(const TableGuest &)>;
