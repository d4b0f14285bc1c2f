#pragma once
#include "restaurant/records/table_guest.h"
#include "restaurant/records/table_head.h"

// A guest with his table.
struct KitchenDisplayTable : TableHead, Record<KitchenDisplayTable> {
    std::optional<TableGuest> guest;

    void fields(Fields &json);
    bool operator==(const KitchenDisplayTable &) const = default;
};

// An open session at the tables.
struct KitchenDisplayDatum : Record<KitchenDisplayDatum> {
    Q_GADGET
    Q_PROPERTY(int sessionId MEMBER id CONSTANT)
public:
    int id = 0;
    QDateTime openedAt;
    QList<KitchenDisplayTable> tables; // one for each guest
    int businessId = 0;
    QString sessionCode;
    int isMerged = 0;
    QString status;
    QJsonValue openedBy;
    QDateTime closedAt;
    QDateTime createdAt;
    QDateTime updatedAt;

    void fields(Fields &json);
    bool operator==(const KitchenDisplayDatum &) const = default;
};
