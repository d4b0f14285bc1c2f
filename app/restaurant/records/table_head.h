#pragma once
#include "server/record.h"

// What the server tells of a table wherever it names one.
struct TableHead {
    Q_GADGET
    Q_PROPERTY(int tableId MEMBER id CONSTANT)
    Q_PROPERTY(QString tableName MEMBER tableName CONSTANT)
    Q_PROPERTY(QString tableCode MEMBER tableCode CONSTANT)
    Q_PROPERTY(int capacity MEMBER capacity CONSTANT)
public:
    int id = 0;
    QString tableName;
    QString tableCode;
    int capacity = 0;
    std::optional<int> mergeGroupId; // the id of a table of its group, or a key that no table has
    int businessId = 0;
    int status = 0;
    int floor = 0;
    QString zone;
    int sortOrder = 0;
    int isActive = 0;
    int currentSessionId = 0;
    QDateTime createdAt;
    QDateTime updatedAt;

    QString title() const; // its name, else its code

    void fields(Fields &json);
    bool operator==(const TableHead &) const = default;
};
