#pragma once
#include <QtQml/qqmlregistration.h>

// Where on a bill a quantity stands: in a line, or beside one of its batches.
struct QuantityPlace {
    Q_GADGET
    QML_VALUE_TYPE(quantityPlace)
    Q_PROPERTY(int stockId MEMBER stockId CONSTANT)
    Q_PROPERTY(int batchId MEMBER batchId CONSTANT)
public:
    int stockId = 0; // 0: nowhere
    int batchId = 0; // 0: it is the line's own

    bool operator==(const QuantityPlace &) const = default;
};
