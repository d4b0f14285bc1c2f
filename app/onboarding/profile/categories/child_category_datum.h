#pragma once
#include <QObject>

// What lies between a line of business and its sub-categories. The server has no call for these.
struct ChildCategoryDatum {
    Q_GADGET
    Q_PROPERTY(int id MEMBER id CONSTANT)
    Q_PROPERTY(QString name MEMBER name CONSTANT)
public:
    int id = 0;
    QString name;

    bool operator==(const ChildCategoryDatum &) const = default;
};
