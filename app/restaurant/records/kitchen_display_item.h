#pragma once
#include "restaurant/records/kitchen_status.h"
#include "server/record.h"

// A line that has been sent to the kitchen.
struct KitchenDisplayItem : Record<KitchenDisplayItem> {
    Q_GADGET
    Q_PROPERTY(int lineId MEMBER id CONSTANT)
    Q_PROPERTY(bool isLocal READ isLocal CONSTANT)
    Q_PROPERTY(bool isForKitchen READ isForKitchen CONSTANT)
    Q_PROPERTY(QString name READ name CONSTANT)
    Q_PROPERTY(QString nameWithUnit READ nameWithUnit CONSTANT)
    Q_PROPERTY(QString totalText READ totalText CONSTANT)
    Q_PROPERTY(double qty MEMBER qty CONSTANT)
    Q_PROPERTY(double rate MEMBER rate CONSTANT)
    Q_PROPERTY(double totalAmount MEMBER totalAmount CONSTANT)
    Q_PROPERTY(QString description MEMBER description CONSTANT)
    Q_PROPERTY(Cooking::KitchenStatus kitchenStatus MEMBER kitchenStatus CONSTANT)
public:
    int id = 0;
    int stockId = 0;
    int unitId = 0; // 0: none
    QString productName;
    QString variantName;
    double qty = 0;
    double rate = 0; // with tax
    double totalAmount = 0;
    int iskotAllow = 0;
    QString description;
    KitchenStatus kitchenStatus = KitchenStatus::Pending;
    QDateTime createdAt;
    QDateTime updatedAt;
    int billId = 0;
    QString sku;
    QString hsnCode;
    double gstPct = 0;
    double gstAmount = 0;
    int imeiId = 0;
    int batchId = 0;

    int kotBatchId = 0;          // the ticket that carried it; 0 while the line is local
    QString kotBatchDescription; // that ticket's note

    // A line as it was sent in a ticket. It is local.
    static std::optional<KitchenDisplayItem> fromSent(QJsonObject line);

    bool isLocal() const { return id < 0; } // added here: the server's id comes with the next reload
    bool isForKitchen() const { return iskotAllow == 1; }
    bool isCancelled() const { return kitchenStatus == KitchenStatus::Cancelled; }
    bool mayBeCooking() const { return isForKitchen() && kitchenStatus <= KitchenStatus::Preparing; }
    QString name() const;         // of product and variant
    QString nameWithUnit() const; // the server tells only its id; the stock knows its name
    QString totalText() const;
    QString text() const; // "2 × Poha (Plate)"

    void fields(Fields &json);
    bool operator==(const KitchenDisplayItem &) const = default;
};

double totalOf(const QList<KitchenDisplayItem> &lines); // without the cancelled ones
