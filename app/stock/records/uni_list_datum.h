#pragma once
#include "server/record.h"
#include <QtQml/qqmlregistration.h>

// A unit that the server knows, such as "Kilogram".
struct UniListDatum : Record<UniListDatum> {
    Q_GADGET
    QML_VALUE_TYPE(uniListDatum)
    Q_PROPERTY(int unitId MEMBER id CONSTANT)
    Q_PROPERTY(QString unitName MEMBER unitName CONSTANT)
    Q_PROPERTY(QString unitCode MEMBER unitCode CONSTANT)
    Q_PROPERTY(QString category MEMBER category CONSTANT)
    Q_PROPERTY(bool isMapped READ isMapped CONSTANT)
public:
    int id = 0;
    std::optional<int> mappingId;
    QString unitName;
    QString unitCode;
    QString category;
    bool isDecimal = false;
    bool isSystem = false;
    bool isActive = false;
    bool isForService = false;
    bool isForProduct = false;
    QDateTime createdAt;
    QDateTime updatedAt;

    bool isMapped() const { return mappingId.has_value(); } // the business works with it

    void fields(Fields &json);
    bool operator==(const UniListDatum &) const = default;
};
