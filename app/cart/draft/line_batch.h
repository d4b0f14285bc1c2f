#pragma once
#include "stock/records/batch.h"
#include <QtQml/qqmlregistration.h>

// What a line takes of one batch.
struct LineBatch {
    Q_GADGET
    QML_VALUE_TYPE(lineBatch)
    Q_PROPERTY(int batchId READ batchId CONSTANT)
    Q_PROPERTY(QString batchNumber READ batchNumber CONSTANT)
    Q_PROPERTY(QDate expiryDate READ expiryDate CONSTANT)
    Q_PROPERTY(bool isExpired READ isExpired CONSTANT)
    Q_PROPERTY(int selectedQty MEMBER selectedQty CONSTANT)
    Q_PROPERTY(int unitId MEMBER unitId CONSTANT)
    Q_PROPERTY(QString selectedUnit MEMBER selectedUnit CONSTANT)
    Q_PROPERTY(double selectedPrice MEMBER selectedPrice CONSTANT)
public:
    Batch batch;
    int selectedQty = 0;
    int unitId = 0; // 0: the product has no units
    int conversion = 1;
    QString selectedUnit;     // its short name
    double selectedPrice = 0; // of one such unit, with tax
    bool isPriceTyped = false;

    int batchId() const { return batch.batchId; }
    QString batchNumber() const { return batch.batchNumber; }
    QDate expiryDate() const { return batch.expiryDate; }
    bool isExpired() const { return batch.isExpired == 1; }
    qint64 baseQty() const { return qint64(selectedQty) * conversion; }
    double amount() const { return selectedQty * selectedPrice; }

    bool operator==(const LineBatch &) const = default;
};
