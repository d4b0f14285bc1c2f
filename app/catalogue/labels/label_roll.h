#pragma once
#include <QPageSize>
#include <QtQml/qqmlregistration.h>

// A roll of labels, by the millimetres of one of them.
struct LabelRoll {
    Q_GADGET
    QML_VALUE_TYPE(labelRoll)
    Q_PROPERTY(int width MEMBER width CONSTANT)
    Q_PROPERTY(int height MEMBER height CONSTANT)
public:
    static constexpr int dotsPerInch = 203; // of label printers, which call it 8 to the millimetre

    int width = 50;
    int height = 25;

    static QList<LabelRoll> all() { return {{38, 25}, {50, 25}, {50, 38}}; }
    static LabelRoll remembered(); // on this device
    void remember() const;

    QSize dots() const { return QSize(width, height) * 8; }
    QPageSize pageSize() const;

    bool operator==(const LabelRoll &) const = default;
};
